import type { DateKey, Keyed } from '@/foundation/records';
import type { Query } from '@/platform/cloud';
import { readList } from './reads';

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
