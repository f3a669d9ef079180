import { pushToArray, sourceOf } from '@/foundation/commonUtils';
import type { DateKey, Keyed } from '@/foundation/records';
import { cloud, CloudError, type Query } from '@/platform/cloud';
import { loading, same } from './actions';

interface Paged extends Keyed {
  readonly page_key: DateKey;
}

/**
 * Reads a page of a list, newest first: the first one, or the one behind an entry. `last` is where the next page
 * starts, and null at the end of the list. Only the server knows the end and the next pages: the device's copy may have
 * gaps, which would never be filled.
 */
async function readPage<Entry extends Paged>(list: Query<Entry>, behind?: Entry | null) {
  const query: Query<Entry> = { ...list, orderBy: [['page_key', 'desc']] };
  const answer = await (behind ? cloud.find({ ...query, startAfter: sourceOf(behind) }, 'server') : cloud.find(query));
  const { documents, fromCache } = answer;
  if (fromCache && !documents.length) throw new CloudError('offline');
  const isEnd = !fromCache && documents.length < (list.limit ?? Infinity);
  const entries: readonly Entry[] = pushToArray(answer);
  return { entries, last: (!isEnd && entries.at(-1)) || null };
}

/** The fields in which a store keeps such a list. */
interface Places<List, Last, Flag> {
  readonly list: List;
  readonly last: Last;
  readonly loading: Flag;
  readonly more: Flag;
  readonly refreshing: Flag;
}

/**
 * The actions of a list that is read page by page. `listOf` gives the list that is shown now, with the length of a page
 * as `limit`. `inOrder` sorts what is shown. If another list is shown when an answer arrives, the answer is dropped.
 */
export function pagesIn<
  Store extends Record<List, readonly Entry[]> & Record<Last, Entry | null> & Record<Flag, boolean>,
  Entry extends Paged,
  const List extends string,
  const Last extends string,
  const Flag extends string,
>(
  listOf: (store: Store) => Query<Entry>,
  places: Places<List, Last, Flag>,
  inOrder = (entries: readonly Entry[]) => entries,
) {
  type Page = Awaited<ReturnType<typeof readPage<Entry>>>;
  const show = (store: Store, { entries, last }: Page) =>
    void Object.assign(store, { [places.list]: inOrder(entries), [places.last]: last });

  const readFirst = (store: Store): Promise<Page> => readPage(listOf(store));
  async function readNewer(store: Store): Promise<Page> {
    const newest = Math.max(0, ...store[places.list].map(({ page_key }) => page_key));
    if (!newest) return readFirst(store);
    const { entries } = await readPage({ ...listOf(store), limit: undefined, where: [['page_key', '>=', newest]] });
    const rest = store[places.list].filter(({ key }) => entries.every((entry) => entry.key !== key));
    return { entries: [...entries, ...rest], last: store[places.last] };
  }

  const begin =
    (flag: Flag, read = readFirst) =>
    (store: Store) =>
      loading<Flag, void>(store, flag, async (isCurrent) => {
        const isSameList = same(() => listOf(store).collection);
        const page = await read(store);
        if (isCurrent() && isSameList()) show(store, page);
      });

  return {
    load: begin(places.loading),
    refresh: begin(places.refreshing),
    /** Adds what is newer than the list, and leaves the rest as it is. */
    renew: begin(places.refreshing, readNewer),
    async next(store: Store) {
      const behind: Entry | null = store[places.last];
      if (!behind || store[places.loading] || store[places.more] || store[places.refreshing]) return;
      await loading<Flag, void>(store, places.more, async () => {
        const { entries, last } = await readPage(listOf(store), behind);
        // Meanwhile the list may have been refreshed, or replaced by another one.
        if (store[places.last] === behind) show(store, { entries: [...store[places.list], ...entries], last });
      });
    },
  };
}
