import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import { watchAppState } from '@/platform/appState';
import { durationLeftAtSchool, knownDurationLeft } from '@/services/durationLeft';

interface Props {
  uid: Maybe<string>;
  startDate: Maybe<Date>;
  /** Missing or 0 for a work without a time limit. */
  minutes: Maybe<number>;
  onEnd: () => void;
}

const failed = (error: unknown) => logFailure('exam clock', error);

/**
 * The remaining time of an exam, by the school's clock. `state` is set while the school is asked whether the time is
 * over, while that waits for a connection, and after the end.
 */
export function useExamClock({ uid, startDate, minutes, onEnd }: Props) {
  const [seconds, setSeconds] = useState(() => (minutes ? knownDurationLeft(startDate, minutes) : null));
  const [state, setState] = useState<'going' | 'waiting' | null>(null);
  const isOpen = useRef(false);
  const isOver = useRef(false);

  useEffect(() => {
    isOpen.current = true;
    const show = (left: number) => isOpen.current && setSeconds(left);
    if (minutes) {
      durationLeftAtSchool(uid, [startDate, minutes], show, () => isOpen.current).then(show, failed);
    }
    return () => {
      isOpen.current = false;
    };
  }, [uid, startDate, minutes]);

  // With the device's clock set back while the app was left, more time would seem to be there.
  useEffect(
    () =>
      watchAppState((appState) => {
        if (appState === 'background' || isOver.current || !minutes) return;
        const isWanted = () => isOpen.current && !isOver.current;
        const show = (left: number) => isWanted() && setSeconds(left);
        durationLeftAtSchool(uid, [startDate, minutes], () => {}, isWanted).then(show, failed);
      }),
    [uid, startDate, minutes],
  );

  /** Asks the school whether the time is really over, since the clock of this device may have been changed. */
  async function onZero() {
    setState('going');
    const left = await durationLeftAtSchool(
      uid,
      [startDate, minutes],
      () => setState('waiting'),
      () => isOpen.current,
    ).catch(failed);
    if (left === undefined || !isOpen.current) return;
    isOver.current = left <= 0;
    // Otherwise answers could be changed until the hand-in begins.
    if (isOver.current) return onEnd();
    setSeconds(left);
    setState(null);
  }
  return { seconds, state, onZero };
}
