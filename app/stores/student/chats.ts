import { orderByDesc, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { AuthorSummary, ClassStudent, PickedAttachment, SendResult } from '@/foundation/records';
import { levelRef, studentProfileRef, teacherProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { chatFilePath } from '@/foundation/storedNames';
import { alert } from '@/platform/alerts';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../actions';
import { readList, failedToRead, watchList } from '../reads';
import { sameClass } from './classSelection';
import { messagesIn, roomsOf, summaryOf } from './message';
import type { StudentStore } from './StudentStore';

/** Sends a message to the person whose chat is open: somebody among the students or the teachers. */
async function send(
  store: StudentStore,
  { collection: people }: Query<unknown>,
  text: string,
  attachments: readonly PickedAttachment[],
  done?: () => void,
): Promise<SendResult> {
  const { uid, account, selectedChatRoom: to } = store;
  if (!uid || !to) return { sent: false, failedFiles: [] };
  const files = attachments.map((file) => ({ storedAs: chatFilePath(file.type, file.filename), ...file }));
  const from = { ...summaryOf({ ...account, key: uid }), people: studentProfileRef().collection };
  const what = { from, to: { ...summaryOf(to), people } };
  const result = await loading(store, 'isUploadingFiles', () =>
    store.stores.outbox.send('message', to.key, { text, files, what }),
  );
  if (result.sent) done?.();
  return result;
}

export const chats = {
  /** Tells whether the classmates could be read. */
  async fetchStudentsInSchedule(this: StudentStore): Promise<boolean> {
    const { batch } = this.selectedClass;
    if (!batch) {
      alert('Invalid Course', 'Please check support for more information.');
      return true;
    }
    const isSameClass = sameClass(this);
    const students = collectionIn<ClassStudent>(documentIn(levelRef(), batch.key), 'students');
    return readList({ ...students, orderBy: [['student.full_name']] }).then((found) => {
      if (isSameClass()) this.peopleStudents = found;
      return true;
    }, failedToRead('classmates'));
  },

  fetchSelectedChatRoom(this: StudentStore, partner: AuthorSummary, navigation: Navigation) {
    this.selectedChatRoom = partner;
    navigation.navigate('CHAT_ROOM', { isTeacher: false });
  },

  fetchSelectedChatRoomTeacher(this: StudentStore, partner: AuthorSummary, navigation: Navigation) {
    this.selectedChatRoom = partner;
    navigation.navigate('CHAT_ROOM', { isTeacher: true });
  },

  onCreateChat(this: StudentStore, text: string, attachments: readonly PickedAttachment[], done?: () => void) {
    return send(this, studentProfileRef(), text, attachments, done);
  },

  onCreateChatTeacher(this: StudentStore, text: string, attachments: readonly PickedAttachment[], done?: () => void) {
    return send(this, teacherProfileRef(), text, attachments, done);
  },

  /** `done` hears when the messages are known. */
  fetchChats(this: StudentStore, done?: () => void) {
    const messages = messagesIn(roomsOf(studentProfileRef(), this.uid), this.selectedChatRoom?.key);
    this.chats = [];
    this.watchers.hold('chat', () =>
      cloud.watchQuery(
        { ...messages, orderBy: [['page_key', 'desc']] },
        (answer) => {
          // Keys tell seconds apart; within one, the time of sending decides.
          this.chats = orderByDesc(orderByDesc(pushToArray(answer), 'date_created'), 'page_key');
          if (!answer.fromCache || this.chats.length) done?.();
        },
        (error) => logFailure('chat', error),
      ),
    );
  },

  clearChat(this: StudentStore) {
    this.watchers.release('chat');
    this.chats = [];
  },

  fetchChatRoom(this: StudentStore) {
    this.watchers.hold('chat rooms', () =>
      watchList(
        'chats',
        { ...roomsOf(studentProfileRef(), this.uid), orderBy: [['lastChat.page_key', 'desc']] },
        (rooms) => {
          this.chatRooms = rooms;
        },
      ),
    );
  },
};
