import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';
import { logFailure } from '@/foundation/log';
import { getUserStatus } from '@/services/presence';
import type { Maybe } from '@/foundation/records';
import { cloud, type DocumentRef, type Release } from '@/platform/cloud';

interface Followed {
  fields?: object | null;
  readonly views: Set<() => void>;
  release?: Release;
}

/** Many views of a page show the same teacher or chapter: they share what is watched. */
const followed = new Map<string, Followed>();

function follow($ref: string, view: () => void): Release {
  const document: Followed = followed.get($ref) ?? { views: new Set() };
  document.views.add(view);
  const tell = (fields: object | null) => {
    document.fields = fields;
    document.views.forEach((redraw) => redraw());
  };
  if (!followed.has($ref)) {
    followed.set($ref, document);
    document.release = cloud.watch<object>(
      { $ref },
      ({ fields }) => tell(fields),
      (error) => {
        logFailure('document', error);
        tell(null);
      },
    );
  }
  return () => {
    document.views.delete(view);
    if (document.views.size) return;
    followed.delete($ref);
    document.release?.();
  };
}

/** A document as the school has it now: nothing until it is known, `null` when there is none. */
export function useDocument<Stored extends object>({ $ref }: DocumentRef<Stored>): Stored | null | undefined {
  const subscribe = useCallback((view: () => void) => follow($ref, view), [$ref]);
  return useSyncExternalStore(subscribe, () => followed.get($ref)?.fields as Stored | null | undefined);
}

/** `online`, `away` or `offline`; `null` for somebody who never had the app open. */
export function usePresence(uid: Maybe<string>): string | null {
  const [status, setStatus] = useState<string | null>(null);
  useEffect(
    () => cloud.presence.watch(getUserStatus(uid), (values) => setStatus(values && String(values.status))),
    [uid],
  );
  return status;
}
