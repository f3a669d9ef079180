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

export { whenKnown } from '@/services/line';

// How stores read: what fails is left to fail, up to the page that shows it (`useLoad`) or to `quietly`. What is only
// unknown on this device may be there all the same, so that fails too, with `offline`.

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

/** One list out of several queries, in their order. */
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

/** Ends like a read as soon as it is known what there is, and then goes on until it is released. */
export type Watched = Promise<void> & { readonly release: Release };

/** `open` says when it is known what there is, or why that can't be known. */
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
 * Keeps a list as the school has it. What is only unknown on this device is not shown as nothing. `isWhole`: the school
 * has answered, so that a short list is all there is.
 */
export const watchList = <Stored extends object>(
  watchers: Watchers,
  kind: string | symbol,
  query: Query<Stored>,
  show: (list: readonly Identified<Stored>[], isWhole: boolean) => void,
): Watched =>
  watchUntilKnown(watchers, kind, (tellKnown, fail) =>
    cloud.watchQuery(
      query,
      (answer) => {
        if (answer.fromCache && !answer.documents.length) return;
        show(pushToArray(answer), !answer.fromCache);
        tellKnown();
      },
      fail,
    ),
  );

/** For flags that pages read: up until it is known what there is. */
export function busyUntilKnown<Flag extends string>(
  store: Record<Flag, boolean>,
  flag: Flag,
  watched: Watched,
): Watched {
  // Why it fails, `watched` tells.
  void loading(store, flag, () => watched).catch(() => {});
  return watched;
}
