import { pushToArray } from '@/foundation/commonUtils';
import type { DateKey, Keyed } from '@/foundation/records';
import { cloud, CloudError, type Query } from '@/platform/cloud';

interface Paged extends Keyed {
  readonly page_key: DateKey;
}

/**
 * Reads a page of a list that goes on, newest first, from the start or behind an entry. `last` is where the next page
 * starts: nothing when this one was not full.
 */
export async function readPage<Entry extends Paged>(list: Query<Entry>, size: number, behind?: Entry) {
  const answer = await cloud.find({
    ...list,
    orderBy: [['page_key', 'desc']],
    limit: size,
    startAfter: behind && [behind.page_key],
  });
  // Without a connection, nothing kept here is not the end of the list.
  if (answer.fromCache && !answer.documents.length) throw new CloudError('offline');
  const entries: readonly Entry[] = pushToArray(answer);
  return { entries, last: (entries.length >= size && entries.at(-1)) || null };
}
