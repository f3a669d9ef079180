import { useEffect, useEffectEvent, useState } from 'react';
import { whenLineIsBack } from '@/services/line';

/** How often something is tried again while the line is there: it may not exist, and must not be asked for without end. */
const MOST = 3;

const FIRST = { failures: 0, hasFailed: false };

/**
 * For what a page fetches by itself, such as a picture or the code of a view. After `fail` was called, `hasFailed` is
 * true until it is time for the next try: when the line is back, and a few times also if it was never lost.
 *
 * What is still awaited when the line is back was lost with it. Then `hasFailed` is true for a moment, without a failure
 * that counts. `forget` has to end the former try if the browser would not ask again before that.
 */
export function useTries(what: unknown, isAwaited: boolean, forget?: () => void) {
  const [latest, setLatest] = useState({ what, ...FIRST });
  const { failures, hasFailed } = latest.what === what ? latest : FIRST;
  const startOver = () => {
    forget?.();
    setLatest({ what, failures: 0, hasFailed: true });
  };
  const giveUpWaiting = useEffectEvent(startOver);
  const goOn = useEffectEvent(() => setLatest({ what, failures, hasFailed: false }));
  useEffect(() => {
    if (!hasFailed) return isAwaited ? whenLineIsBack(() => giveUpWaiting()) : undefined;
    if (failures) return whenLineIsBack(() => goOn(), failures > MOST ? undefined : failures);
    const soon = setTimeout(() => goOn());
    return () => clearTimeout(soon);
  }, [what, isAwaited, failures, hasFailed]);
  const fail = () => setLatest({ what, failures: failures + 1, hasFailed: true });
  return { hasFailed, failures, fail, startOver };
}
