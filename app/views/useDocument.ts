import { useCallback, useSyncExternalStore } from 'react';
import { logFailure } from '@/foundation/log';
import { getUserStatus } from '@/services/presence';
import type { Maybe } from '@/foundation/records';
import { cloud, type DocumentRef, type Release } from '@/platform/cloud';

type Fields = object | null;
/** Watches the document or status at this path, and calls `tell` at each change. */
type Watch = (place: string, tell: (fields: Fields) => void) => Release;

interface Followed {
  fields?: Fields;
  readonly views: Set<() => void>;
  release?: Release;
}

/** The watched paths. Several views of a page may show the same teacher or chapter, and share one watcher. */
const followed = new Map<string, Followed>();

function follow(place: string, watch: Watch, view: () => void): Release {
  const shared: Followed = followed.get(place) ?? { views: new Set() };
  shared.views.add(view);
  if (!followed.has(place)) {
    followed.set(place, shared);
    shared.release = watch(place, (fields) => {
      shared.fields = fields;
      shared.views.forEach((redraw) => redraw());
    });
  }
  return () => {
    shared.views.delete(view);
    if (shared.views.size) return;
    followed.delete(place);
    shared.release?.();
  };
}

/** What is stored at the path now. Undefined until that is known, and null if there is nothing. */
function useFollowed(place: string, watch: Watch): Fields | undefined {
  const subscribe = useCallback((view: () => void) => follow(place, watch, view), [place, watch]);
  return useSyncExternalStore(subscribe, () => followed.get(place)?.fields);
}

const watchDocument: Watch = ($ref, tell) =>
  cloud.watch<object>(
    { $ref },
    ({ fields }) => tell(fields),
    (error) => {
      logFailure('document', error);
      tell(null);
    },
  );

/** Without a path it would watch everybody in the school. */
const watchPresence: Watch = (place, tell) => (place ? cloud.presence.watch(place, tell) : () => {});

/** Watches a document. Undefined until it is known, and null if there is none. */
export const useDocument = <Stored extends object>({ $ref }: DocumentRef<Stored>) =>
  useFollowed($ref, watchDocument) as Stored | null | undefined;

/** `online`, `away` or `offline`. Null for a person who has never opened the app. */
export function usePresence(uid: Maybe<string>): string | null {
  const known = useFollowed(uid ? getUserStatus(uid) : '', watchPresence) as Maybe<{ readonly status: unknown }>;
  return known ? String(known.status) : null;
}
