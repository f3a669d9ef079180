import type { AuthorSummary, PickedAttachment, SendResult } from '@/foundation/records';
import { studentProfileRef, teacherProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { chatFilePath } from '@/foundation/storedNames';
import { alert } from '@/platform/alerts';
import type { Query } from '@/platform/cloud';
import { loading } from '../base/actions';
import type { ClassStore } from './classStore';
import { readStudents } from './classStudents';
import { readOlderMessages, watchMessages } from './chatMessages';
import type { Watched } from '../base/reads';
import { sameClass } from './sameClass';
import { messagesIn, roomsOf, summaryOf } from './message';
import type { StudentStore } from '../student/StudentStore';

/** Chats are stored below lecturers or below students. */
export const peopleOf = ({ isLecturer }: ClassStore) => (isLecturer ? teacherProfileRef() : studentProfileRef());

const openChat = (store: ClassStore) => messagesIn(roomsOf(peopleOf(store), store.uid), store.selectedChatRoom?.key);

/** Sends a message to the person whose chat is open. `people` is the collection of that person's profile. */
async function send(
  store: ClassStore,
  { collection: people }: Query<unknown>,
  text: string,
  attachments: readonly PickedAttachment[],
  done?: () => void,
): Promise<SendResult> {
  const { uid, account, selectedChatRoom: to } = store;
  if (!uid || !to) return { sent: false, failedFiles: [] };
  const files = attachments.map((file) => ({ storedAs: chatFilePath(file.type, file.filename), ...file }));
  // Only lists of lecturers show photos.
  const partyOf = (person: Partial<AuthorSummary>) =>
    store.isLecturer ? { ...summaryOf(person), fileUrl: person.fileUrl ?? null } : summaryOf(person);
  const from = { ...partyOf({ ...account, key: uid }), people: peopleOf(store).collection };
  const what = { from, to: { ...partyOf(to), people } };
  const result = await loading(store, 'isUploadingFiles', () =>
    store.stores.outbox.send('message', to.key, { text, files, what }),
  );
  if (result.sent) done?.();
  return result;
}

export const chats = {
  async fetchStudentsInSchedule(this: StudentStore): Promise<void> {
    const { batch } = this.selectedClass;
    if (!batch) return alert('Invalid Course', 'Please check support for more information.');
    const isSameClass = sameClass(this);
    const found = await readStudents(batch.key);
    if (isSameClass()) this.peopleStudents = found;
  },

  fetchSelectedChatRoom(this: StudentStore, partner: AuthorSummary, navigation: Navigation) {
    this.selectedChatRoom = partner;
    navigation.navigate('CHAT_ROOM', { isTeacher: false });
  },

  fetchSelectedChatRoomTeacher(this: StudentStore, partner: AuthorSummary, navigation: Navigation) {
    this.selectedChatRoom = partner;
    navigation.navigate('CHAT_ROOM', { isTeacher: true });
  },

  onCreateChat(this: ClassStore, text: string, attachments: readonly PickedAttachment[], done?: () => void) {
    return send(this, studentProfileRef(), text, attachments, done);
  },

  onCreateChatTeacher(this: StudentStore, text: string, attachments: readonly PickedAttachment[], done?: () => void) {
    return send(this, teacherProfileRef(), text, attachments, done);
  },

  fetchChats(this: ClassStore): Watched {
    return watchMessages(this, openChat(this));
  },

  fetchOlderChats(this: ClassStore): Promise<void> {
    return readOlderMessages(this, openChat(this));
  },

  clearChat(this: ClassStore) {
    this.watchers.release('chat');
    this.chats = [];
  },
};
