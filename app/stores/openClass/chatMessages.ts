import { orderByDesc, sourceOf } from '@/foundation/commonUtils';
import type { ChatMessage } from '@/foundation/records';
import type { Query } from '@/platform/cloud';
import { same, type Watchers } from '../base/actions';
import { readList, type Watched, watchList } from '../base/reads';
import { inTime } from './inTime';

/** The number of messages that are watched, and of older ones that are read at a time. */
const PAGE = 50;

/** The store of the student or lecturer who chats. */
interface ChatStore {
  /** The newest one first. */
  chats: readonly ChatMessage[];
  hasOlderChats: boolean;
  readonly watchers: Watchers;
}

const newestIn = (messages: Query<ChatMessage>): Query<ChatMessage> => ({
  ...messages,
  orderBy: [['page_key', 'desc']],
  limit: PAGE,
});

/** Joins the lists, newest first, without doubles. */
function join(known: readonly ChatMessage[], found: readonly ChatMessage[]) {
  const messages = new Map([...known, ...found].map((message) => [message.key, message]));
  return inTime(orderByDesc([...messages.values()], 'key'), ({ date_created }) => date_created, 'desc');
}

/** Watches the newest messages of a chat. `readOlderMessages` adds the others. */
export function watchMessages(store: ChatStore, messages: Query<ChatMessage>): Watched {
  store.chats = [];
  return watchList(store.watchers, 'chat', newestIn(messages), (newest, isWhole) => {
    const keys = new Set(newest.map(({ key }) => key));
    // After a lost connection there may be more new messages than are watched. Then the older ones are dropped and read
    // again when the person scrolls up.
    const isJoined = store.chats.some(({ key }) => keys.has(key));
    if (isWhole && newest.length < PAGE) store.hasOlderChats = false;
    else if (!isJoined) store.hasOlderChats = true;
    store.chats = join(isJoined ? store.chats : [], newest);
  });
}

export async function readOlderMessages(store: ChatStore, messages: Query<ChatMessage>): Promise<void> {
  // The cloud goes on in its own order, in which another message may be the last one.
  const last = orderByDesc(orderByDesc(store.chats, 'key'), 'page_key').at(-1);
  if (!last || !store.hasOlderChats) return;
  const isSameChat = same(() => store.chats.at(-1)?.key);
  const older = await readList({ ...newestIn(messages), startAfter: sourceOf(last) });
  if (!isSameChat()) return;
  store.chats = join(store.chats, older);
  store.hasOlderChats = older.length === PAGE;
}
