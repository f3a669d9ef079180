import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import { surelyLeft } from '@/services/durationLeft';

interface Props {
  uid: Maybe<string>;
  /** Nothing for an exam that has just begun: it has its full time from now on. */
  startDate?: Maybe<Date>;
  /** Nothing, or none, for a work without a clock. */
  minutes: Maybe<number>;
  /** When a fresh exam began, which is known a moment later. */
  begunAt?: () => Maybe<Date>;
  onEnd: () => void;
}

const failed = (error: unknown) => logFailure('exam clock', error);

/** The time of an exam, by the school's clock. `state` tells that its end is being looked up, or waits for a line. */
export function useExamClock({ uid, startDate, minutes, begunAt, onEnd }: Props) {
  const [seconds, setSeconds] = useState(minutes && !startDate ? 60 * minutes : null);
  const [state, setState] = useState<'going' | 'waiting' | null>(null);
  const isOpen = useRef(false);

  useEffect(() => {
    isOpen.current = true;
    const show = (left: number) => isOpen.current && setSeconds(left);
    if (minutes && startDate) {
      surelyLeft(uid, [startDate, minutes], show, () => isOpen.current).then(show, failed);
    }
    return () => {
      isOpen.current = false;
    };
  }, [uid, startDate, minutes]);

  /** Before the exam ends, the school is asked once more: the clock of this device may have been changed. */
  async function onZero() {
    const begun = startDate ?? begunAt?.();
    setState('going');
    const left = begun
      ? await surelyLeft(
          uid,
          [begun, minutes],
          () => setState('waiting'),
          () => isOpen.current,
        ).catch(failed)
      : 0;
    if (left === undefined || !isOpen.current) return;
    if (left > 0) setSeconds(left);
    else onEnd();
    setState(null);
  }
  return { seconds, state, onZero };
}
