import { useEffect, useLayoutEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { CloudError, type Release } from '@/platform/cloud';
import { isLineThere, whenLineIsBack } from '@/services/line';
import { useIsOffline } from './useIsOffline';

export type Problem = 'failed' | 'offline';

/** How it stands with what a page reads. Its `List` takes all of it. */
export interface Reading {
  /** Nothing was read yet. */
  readonly loading?: boolean;
  /** What was read is read again. */
  readonly refreshing?: boolean;
  /** Why something is missing, or may be old. */
  readonly problem?: Problem;
  readonly onRetry?: () => unknown;
}

/** Fails when it could not be read. What is watched also has a `release`. */
type Read = () => Promise<unknown> & { readonly release?: Release };

/** How a reading ended. */
interface Outcome {
  readonly problem?: Problem;
  /** Without a line, there may be more than this device knows. */
  readonly needsLine: boolean;
}

interface Last extends Outcome {
  readonly what: string;
  readonly turn: number;
  /** This reading or an earlier one brought something. */
  readonly isRead: boolean;
  /** How many readings have failed since then. */
  readonly failures: number;
}

/** Whatever fails without a line, fails for that reason. */
export function problemOf(error: unknown): Problem {
  return !isLineThere() || (error instanceof CloudError && error.code === 'offline') ? 'offline' : 'failed';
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
 * Reads or watches what a page shows: when it opens, when somebody tries again, and by itself when the line is back.
 * `what` names it, and another name means another reading: a page that comes to show another day needs the day in it.
 * `refresh` is for lists that `read` would empty first: it reads what is there again.
 */
export function useLoad(what: string, read: Read, refresh = read) {
  const isOffline = useIsOffline();
  const [turn, setTurn] = useState(0);
  const [latest, setLatest] = useState<Last>();
  const last = latest?.what === what ? latest : undefined;
  const isReading = last?.turn !== turn;

  // Before anything is drawn: a store may still hold what another page showed.
  useLayoutEffect(() => {
    let isWanted = true;
    const { isRead = false, failures = 0 } = last ?? {};
    const reading = (isRead ? refresh : read)();
    void outcomeOf(what, reading).then((outcome) => {
      if (!isWanted) return;
      const hasFailed = !!outcome.problem;
      setLatest({ ...outcome, what, turn, isRead: isRead || !hasFailed, failures: hasFailed ? failures + 1 : 0 });
    });
    return () => {
      isWanted = false;
      reading.release?.();
    };
    // The functions are new ones each time that the page is drawn. That is no reason to read.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [what, turn]);

  useEffect(() => {
    if (!last || !(last.problem || last.needsLine)) return;
    return whenLineIsBack(() => setTurn(last.turn + 1), last.needsLine ? last.failures : undefined);
  }, [last]);

  return {
    loading: isReading && !last?.isRead,
    refreshing: isReading && !!last?.isRead,
    problem: isOffline ? ('offline' as const) : isReading ? undefined : last?.problem,
    onRetry: () => setTurn(turn + 1),
  };
}
