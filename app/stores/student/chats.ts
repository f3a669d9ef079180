import { orderByDesc, pageKey, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type {
  AuthorSummary,
  ChatMessage,
  ChatRoom,
  ClassStudent,
  PickedAttachment,
  SendResult,
  StoredFile,
} from '@/foundation/records';
import { createId, levelRef, studentProfileRef, teacherProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, same } from '../actions';
import { readList, failedToRead, watchList } from '../reads';
import { hasContent, namesOf, uploadAttachments } from '../uploads';
import { tryToWrite } from '../tryToWrite';
import { sameClass } from './classSelection';
import type { StudentStore } from './StudentStore';

type Person = Partial<AuthorSummary>;

/** Every chat is kept twice, once for each of the two. */
const roomsOf = (people: Query<unknown>, ownerKey: string | null): Query<ChatRoom> =>
  collectionIn(documentIn(people, ownerKey), 'chat_rooms');

const messagesIn = (rooms: Query<ChatRoom>, peerKey: string | null | undefined): Query<ChatMessage> =>
  collectionIn(documentIn(rooms, peerKey), 'chats');

const receiverOf = ({ displayName, email, full_name, key }: Person) => ({ displayName, email, full_name, key });

/** Sends a message to the person whose chat is open: somebody among the students or the teachers. */
async function send(
  store: StudentStore,
  people: Query<unknown>,
  text: string,
  attachments: readonly PickedAttachment[],
  done?: () => void,
): Promise<SendResult> {
  const { uid, account, selectedChatRoom: peer } = store;
  const isSameAccount = same(() => store.uid);
  const key = createId();
  const uploads = await loading(store, 'isUploadingFiles', () => store.uploadFiles(attachments));
  const failedFiles = namesOf(uploads);
  if (!uid || !peer || !isSameAccount()) return { sent: false, failedFiles };

  const now = new Date();
  const message: ChatMessage = {
    key,
    page_key: pageKey(now),
    senderKey: uid,
    receiverKey: peer.key,
    chatText: text,
    files: uploads.uploaded,
    date_created: now,
    is_seen: false,
    type: uploads.uploaded.length ? 'file' : 'text',
  };
  const sides = [
    { rooms: roomsOf(studentProfileRef(), uid), other: peer },
    { rooms: roomsOf(people, peer.key), other: { ...account, key: uid } },
  ];
  const sent =
    hasContent(text, uploads) &&
    (await tryToWrite(
      'message',
      ...sides.flatMap(({ rooms, other }) => [
        { set: documentIn(rooms, other.key), fields: { lastChat: message, receiver: receiverOf(other) } },
        { set: documentIn(messagesIn(rooms, other.key), key), fields: message },
      ]),
    ));
  if (sent) done?.();
  else if (isSameAccount()) alert('Orvanta International School', 'Send failed');
  return { sent, failedFiles };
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

  async uploadFiles(
    this: StudentStore,
    attachments: readonly PickedAttachment[],
    done?: (files: readonly StoredFile[]) => void,
  ) {
    const { uploaded, failed } = await uploadAttachments(attachments, (type) =>
      type === 'image' ? 'chat/images' : 'chat/files',
    );
    const files = uploaded.map(({ fileName, type, downloadUrl }): StoredFile => ({ fileName, type, downloadUrl }));
    done?.(files);
    return { uploaded: files, failed };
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
