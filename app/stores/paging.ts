import type { DateKey, Keyed } from '@/foundation/records';
import type { Query } from '@/platform/cloud';
import { loading } from './actions';
import { readList, failedToRead } from './reads';

interface Paged extends Keyed {
  readonly page_key: DateKey;
}

/**
 * Reads a page of a list that goes on, newest first, from the start or behind an entry. `last` is where the next page
 * starts: nothing when this one was not full.
 */
export async function readPage<Entry extends Paged>(list: Query<Entry>, size: number, behind?: Entry) {
  // Without a connection, nothing kept here is not the end of the list: then this fails.
  const entries = await readList({
    ...list,
    orderBy: [['page_key', 'desc']],
    limit: size,
    startAfter: behind && [behind.page_key],
  });
  return { entries, last: (entries.length >= size && entries.at(-1)) || null };
}

type Page<Entry> = Readonly<{ entries: readonly Entry[]; last: Entry | null }>;

/** The fields in which a store keeps a list that goes on. */
interface Places<List, Last, Flag> {
  readonly list: List;
  readonly last: Last;
  readonly loading: Flag;
  readonly more: Flag;
  readonly refreshing: Flag;
}

/** What pages do with such a list. Each tells whether it could be read. */
export function pagesIn<const List extends string, const Last extends string, const Flag extends string>(
  what: string,
  places: Places<List, Last, Flag>,
) {
  type Lists<Entry> = Record<List, readonly Entry[]>;
  type Ends<Entry> = Record<Last, Entry | null>;
  type Store<Entry> = Lists<Entry> & Ends<Entry> & Record<Flag, boolean>;

  function show<Entry>(lists: Lists<Entry>, ends: Ends<Entry>, { entries, last }: Page<Entry>) {
    lists[places.list] = entries;
    ends[places.last] = last;
    return true;
  }
  /** `isSame`: whether it is still the list that was asked for. */
  const begin =
    (flag: Flag) =>
    <Entry>(store: Store<Entry>, isSame: () => boolean, read: () => Promise<Page<Entry>>): Promise<boolean> =>
      loading<Flag, boolean>(store, flag, async () => {
        const page = await read();
        return isSame() && show(store, store, page);
      }).catch(failedToRead(what));

  return {
    load: begin(places.loading),
    refresh: begin(places.refreshing),
    async next<Entry>(store: Store<Entry>, read: (behind: Entry) => Promise<Page<Entry>>): Promise<boolean> {
      const [lists, ends, flags]: [Lists<Entry>, Ends<Entry>, Record<Flag, boolean>] = [store, store, store];
      const behind = ends[places.last];
      if (!behind || flags[places.loading] || flags[places.more] || flags[places.refreshing]) return true;
      return loading<Flag, boolean>(store, places.more, async () => {
        const { entries, last } = await read(behind);
        // The list may have started afresh, or be another one by now.
        if (ends[places.last] !== behind) return true;
        return show(lists, ends, { entries: [...lists[places.list], ...entries], last });
      }).catch(failedToRead(what));
    },
  };
}
