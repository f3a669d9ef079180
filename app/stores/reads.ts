import { type Identified, pushToArray, pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import { cloud, CloudError, type DocumentRef, type Found, type Query, type Release } from '@/platform/cloud';

// What is only unknown on this device may be there all the same. Where something is replaced or left out when there is
// none, these reads therefore fail rather than say so.

export async function readDocument<Stored extends object>(
  ref: DocumentRef<Stored>,
): Promise<Identified<Stored> | null> {
  const document = await cloud.get(ref);
  if (!document.fields && document.fromCache) throw new CloudError('offline');
  return pushToObject(document);
}

export async function readFirst<Stored>(query: Query<Stored>): Promise<Found<Stored> | null> {
  const { documents, fromCache } = await cloud.find({ ...query, limit: 1 });
  if (!documents.length && fromCache) throw new CloudError('offline');
  return documents[0] ?? null;
}

/** One list out of several queries, in their order. */
export async function readLists<Stored extends object>(
  queries: readonly Query<Stored>[],
): Promise<readonly Identified<Stored>[]> {
  const answers = await Promise.all(queries.map((query) => cloud.find(query)));
  const list = answers.flatMap(pushToArray);
  if (!list.length && answers.some(({ fromCache }) => fromCache)) throw new CloudError('offline');
  return list;
}

export const readList = <Stored extends object>(query: Query<Stored>) => readLists([query]);

/** For reads that tell their caller whether they succeeded. */
export const failedToRead = (what: string) => (error: unknown) => {
  logFailure(what, error);
  return false;
};

const PAUSE = 1000;

const nextLine = () =>
  new Promise<void>((resolve) => {
    const release = cloud.presence.watchConnection((isOpen) => {
      if (!isOpen) return;
      setTimeout(() => {
        release();
        resolve();
      }, PAUSE);
    });
  });

/** For what a page can't do without: a read that fails without a line is made again when there is one. */
export async function whenKnown<Result>(read: () => Promise<Result>, isWanted: () => boolean): Promise<Result> {
  try {
    return await read();
  } catch (error) {
    if (!(error instanceof CloudError && error.code === 'offline')) throw error;
    await nextLine();
    if (!isWanted()) throw error;
    return whenKnown(read, isWanted);
  }
}

/**
 * Keeps a list as the school has it. The flag goes down when the list is known, or refused. What is only unknown here is
 * not shown as nothing.
 */
export const keepList = <Flag extends string, Stored extends object>(
  store: Record<Flag, boolean>,
  flag: Flag,
  query: Query<Stored>,
  show: (list: readonly Identified<Stored>[]) => void,
): Release =>
  cloud.watchQuery(
    query,
    (answer) => {
      if (answer.fromCache && !answer.documents.length) return;
      show(pushToArray(answer));
      store[flag] = false;
    },
    (error) => {
      logFailure(flag, error);
      store[flag] = false;
    },
  );

/** Shows what a query finds, and each change. What is refused is only noted. */
export const watchList = <Stored extends object>(
  what: string,
  query: Query<Stored>,
  show: (list: readonly Identified<Stored>[]) => void,
): Release =>
  cloud.watchQuery(
    query,
    (answer) => show(pushToArray(answer)),
    (error) => logFailure(what, error),
  );
