import { type Identified, pushToArray, pushToObject } from '@/foundation/commonUtils';
import {
  cloud,
  CloudError,
  type DocumentRef,
  type Found,
  type Query,
  type Release,
  type Source,
} from '@/platform/cloud';
import { loading, type Watchers } from './actions';

export { retryWhenOnline } from '@/services/line';

// How stores read: failures are passed on to the page, which shows them (`useLoad`), or to `quietly`. If the device is
// offline and does not know a document, that is a failure too, since the school may have it.

export async function readDocument<Stored extends object>(
  ref: DocumentRef<Stored>,
  source?: Source,
): Promise<Identified<Stored> | null> {
  const document = await cloud.get(ref, source);
  if (!document.fields && document.fromCache) throw new CloudError('offline');
  return pushToObject(document);
}

export async function readFirst<Stored>(query: Query<Stored>): Promise<Found<Stored> | null> {
  const { documents, fromCache } = await cloud.find({ ...query, limit: 1 });
  if (!documents.length && fromCache) throw new CloudError('offline');
  return documents[0] ?? null;
}

/** Reads several queries into one list, in their order. */
export async function readLists<Stored extends object>(
  queries: readonly Query<Stored>[],
  source?: Source,
): Promise<readonly Identified<Stored>[]> {
  const answers = await Promise.all(queries.map((query) => cloud.find(query, source)));
  const list = answers.flatMap(pushToArray);
  if (!list.length && answers.some(({ fromCache }) => fromCache)) throw new CloudError('offline');
  return list;
}

export const readList = <Stored extends object>(query: Query<Stored>, source?: Source) => readLists([query], source);

/**
 * A promise that ends as soon as the data is known. The watcher goes on until it is released. A list may first come from
 * the device, which often knows only some of its entries, and `whole` ends when the school has answered.
 */
export type Watched = Promise<void> & { readonly release: Release; readonly whole?: Promise<void> };

/** `open` has to call `tellKnown` when the data is known, or `fail` when it can't be. */
export function watchUntilKnown(
  watchers: Watchers,
  kind: string | symbol,
  open: (tellKnown: () => void, fail: (reason: unknown) => void) => Release,
): Watched {
  let release: Release = () => {};
  const known = new Promise<void>((resolve, reject) => {
    release = watchers.hold(kind, () => {
      const end = open(resolve, reject);
      return () => {
        end();
        resolve();
      };
    });
  });
  return Object.assign(known, { release });
}

/**
 * Watches a list. If the device is offline and knows no entry, nothing is shown, since the list may not be empty.
 * `isWhole` means that the list comes from the school and is complete.
 */
export function watchList<Stored extends object>(
  watchers: Watchers,
  kind: string | symbol,
  query: Query<Stored>,
  show: (list: readonly Identified<Stored>[], isWhole: boolean) => void,
): Watched {
  let tellWhole = () => {};
  const whole = new Promise<void>((resolve) => (tellWhole = resolve));
  const known = watchUntilKnown(watchers, kind, (tellKnown, fail) => {
    const end = cloud.watchQuery(
      query,
      (answer) => {
        if (answer.fromCache && !answer.documents.length) return;
        show(pushToArray(answer), !answer.fromCache);
        tellKnown();
        if (!answer.fromCache) tellWhole();
      },
      (reason) => {
        fail(reason);
        tellWhole();
      },
    );
    return () => {
      end();
      tellWhole();
    };
  });
  return Object.assign(known, { whole });
}

/** Raises the flag until the data is known. */
export function busyUntilKnown<Flag extends string>(
  store: Record<Flag, boolean>,
  flag: Flag,
  watched: Watched,
): Watched {
  // The caller gets the failure from `watched`.
  void loading(store, flag, () => watched).catch(() => {});
  return watched;
}
