import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { getUserStatus } from '@/foundation/presence';
import type { Maybe } from '@/foundation/records';
import { cloud, type DocumentRef } from '@/platform/cloud';

/** A document as the school has it now: nothing until it is known, `null` when there is none. */
export function useDocument<Stored extends object>({ $ref }: DocumentRef<Stored>): Stored | null | undefined {
  const [found, setFound] = useState<{ $ref: string; fields: Stored | null }>();
  useEffect(
    () =>
      cloud.watch<Stored>(
        { $ref },
        ({ fields }) => setFound({ $ref, fields }),
        (error) => {
          logFailure($ref, error);
          setFound({ $ref, fields: null });
        },
      ),
    [$ref],
  );
  return found?.$ref === $ref ? found.fields : undefined;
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
