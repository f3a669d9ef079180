import APP_CONSTANTS from '@/foundation/appConfig';
import type { Maybe } from '@/foundation/records';

/** A text that is being written will be saved. */
export interface Saving {
  readonly timer: ReturnType<typeof setTimeout>;
  /** Milliseconds since the start of the app, after which it no longer waits for a pause. */
  readonly latest: number;
}

/**
 * Saves after a pause in typing, and at the latest after the time of two: otherwise whoever writes without a rest could
 * lose everything. `former` is what the last key has begun.
 */
export function saveSoon(save: () => unknown, former: Maybe<Saving>): Saving {
  clearTimeout(former?.timer);
  const now = performance.now();
  const latest = former?.latest ?? now + 2 * APP_CONSTANTS.AUTO_SAVE_DURATION;
  return { latest, timer: setTimeout(save, Math.min(APP_CONSTANTS.AUTO_SAVE_DURATION, latest - now)) };
}
