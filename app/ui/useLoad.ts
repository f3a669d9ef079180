import { useEffect, useLayoutEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { failedWith, type Release } from '@/platform/cloud';
import { isLineThere, whenLineIsBack, whileWaiting } from '@/services/line';
import { comesFirst } from '@/services/turns';
import { useIsOffline } from './useIsOffline';

export type Problem = 'failed' | 'offline';

/** The state of what a page reads. `List` takes all of it. */
export interface Reading {
  /** It is read for the first time. */
  readonly loading?: boolean;
  /** It is read again, and the former content stays. */
  readonly refreshing?: boolean;
  /** What is there comes from the device, and the school may have more. */
  readonly isPartial?: boolean;
  /** Why the content is missing, or may be old. */
  readonly problem?: Problem;
  readonly onRetry?: () => unknown;
}

/** Fails if it could not read. For something that is watched, the promise is a `Watched` of the stores. */
type Read = () => Promise<unknown> & { readonly release?: Release; readonly whole?: Promise<void> };

/** The result of one try to read. */
interface Outcome {
  readonly problem?: Problem;
  /** It was read without a connection, so there may be more at the school. */
  readonly needsLine: boolean;
}

interface Last extends Outcome {
  readonly what: string;
  readonly turn: number;
  readonly isPartial: boolean;
  /** At least one try has worked. */
  readonly isRead: boolean;
  /** The number of failures since the last one that worked. */
  readonly failures: number;
}

/** Without a connection, this is taken to be the reason of every failure. */
export function problemOf(error: unknown): Problem {
  return !isLineThere() || failedWith('offline', error) ? 'offline' : 'failed';
}

async function outcomeOf(what: string, reading: ReturnType<Read>): Promise<Outcome> {
  try {
    await reading;
    return { needsLine: !reading.release && !isLineThere() };
  } catch (error) {
    logFailure(what, error);
    const problem = problemOf(error);
    return { problem, needsLine: problem === 'offline' };
  }
}

/**
 * Reads or watches the content of a page: when it opens, when the person tries again, and by itself when the connection
 * returns. `what` names the content, and another name starts anew: if a page can show another day, the day has to be
 * part of it. `refresh` reads again what is shown, for a `read` that would empty the list first.
 */
export function useLoad(what: string, read: Read, refresh = read) {
  const isOffline = useIsOffline();
  const [turn, setTurn] = useState(0);
  const [latest, setLatest] = useState<Last>();
  const last = latest?.what === what ? latest : undefined;
  const isReading = last?.turn !== turn;

  // Before anything is drawn, since the store may still hold the content of another page.
  useLayoutEffect(() => {
    let isWanted = true;
    const { isRead = false, failures = 0 } = last ?? {};
    const reading = (isRead ? refresh : read)();
    void comesFirst(outcomeOf(what, reading)).then((outcome) => {
      if (!isWanted) return;
      const hasFailed = !!outcome.problem;
      setLatest({
        ...outcome,
        what,
        turn,
        isPartial: !!reading.whole,
        isRead: isRead || !hasFailed,
        failures: hasFailed ? failures + 1 : 0,
      });
      void reading.whole?.then(() => isWanted && setLatest((now) => now && { ...now, isPartial: false }));
    });
    return () => {
      isWanted = false;
      reading.release?.();
    };
    // `read` and `refresh` are new functions each time the page is drawn, which is no reason to read again.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [what, turn]);

  useEffect(() => {
    if (!last || !(last.problem || last.needsLine)) return;
    return whenLineIsBack(() => setTurn(last.turn + 1), last.needsLine ? last.failures : undefined);
  }, [last]);

  const isWaiting = isReading || !!last?.isPartial;
  useEffect(() => (isWaiting ? whileWaiting() : undefined), [isWaiting]);

  const problem = isOffline ? ('offline' as const) : isReading ? undefined : last?.problem;
  return {
    loading: isReading && !last?.isRead,
    refreshing: isReading && !!last?.isRead,
    isPartial: !problem && !!last?.isPartial,
    problem,
    onRetry: () => setTurn(turn + 1),
  };
}
