import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { CloudError } from '@/platform/cloud';
import { untilClosed } from './untilClosed';

type Problem = 'failed' | 'offline';

/** Why there is nothing to show, or nothing when there is. */
const problemOf = (what: string, reading: Promise<unknown>): Promise<Problem | undefined> =>
  reading.then(
    (isRead) => (isRead === false ? 'failed' : undefined),
    (error) => {
      logFailure(what, error);
      return error instanceof CloudError && error.code === 'offline' ? 'offline' : 'failed';
    },
  );

/**
 * Reads what a page shows: when it opens, when `read` is another function, and when somebody tries again. A reading
 * that did not succeed fails or answers `false`. What this gives goes to the page's `List`.
 */
export function useLoad(what: string, read: () => Promise<unknown>) {
  const [tries, setTries] = useState(1);
  const [known, setKnown] = useState<{ read: typeof read; tries: number; problem?: Problem }>();
  useEffect(
    () => untilClosed(problemOf(what, read()), (problem) => setKnown({ read, tries, problem })),
    [what, read, tries],
  );
  const isKnown = known?.read === read && known.tries === tries;
  return {
    loading: !isKnown,
    problem: isKnown ? known.problem : undefined,
    onRetry: () => setTries(tries + 1),
  };
}
