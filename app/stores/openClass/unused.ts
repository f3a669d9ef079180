// No page uses this.
import { orderByDesc, pushStringArray, removeStingArray } from '@/foundation/commonUtils';
import type { DocumentRef } from '@/platform/cloud';
import { arrayRemove, arrayUnion, documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { type Watched, watchList } from '../base/reads';
import { tryToWrite } from '../base/tryToWrite';
import { note } from './AuditStore';
import { peopleOf } from './chats';
import { materialsOf } from './classLessons';
import type { ClassStore } from './classStore';
import { roomsOf } from './message';

export function auditLogUserOpen(userRef: DocumentRef<unknown>) {
  note(userRef, { create_date: SERVER_TIME, userRef }, 'e user audit log');
}

export function fetchChatRoom(store: ClassStore): Watched {
  const rooms = roomsOf(peopleOf(store), store.uid);
  return watchList(store.watchers, 'chat rooms', rooms, (found) => {
    store.chatRooms = orderByDesc(found, 'lastChat.date_created');
  });
}

/**
 * Likes the lesson, or takes the like back. The server changes the list, since others may do so at the same moment.
 * `onChange` gets the likes before they are written.
 */
export async function toggleLike(
  store: ClassStore,
  key = store.selectedTopic?.key,
  onChange?: (key: string, likeData: readonly string[]) => void,
) {
  const { uid, likeTopicData } = store;
  if (!uid || !key) return;
  const isLiked = likeTopicData.includes(uid);
  store.likeTopicData = (isLiked ? removeStingArray : pushStringArray)(likeTopicData, uid);
  onChange?.(key, store.likeTopicData);
  await tryToWrite('like', {
    update: documentIn(materialsOf(store), key),
    fields: { likeData: isLiked ? arrayRemove(uid) : arrayUnion(uid) },
  });
}
