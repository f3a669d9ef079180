import { offline, withPatience } from './patience';
import { failedWith, type Presence } from './types';

/** Nobody watches this place, so the answer has to come from the server. It may be a refusal. */
const PLACE = 'status/line';
/** Milliseconds that the answer may take, at first and at most. */
const [PATIENCE, MOST] = [8000, 32_000];
/** Milliseconds after which an earlier loss says nothing of the line any more. */
const CALM = 300_000;

/**
 * A line can swallow everything and stay open, which the libraries notice only after many minutes. `openAnew` drops such
 * a connection and opens another one.
 */
export function lineCheck(read: Presence['read'], openAnew: () => unknown): Presence['checkConnection'] {
  let checking: Promise<void> | undefined;
  let patience = PATIENCE;
  let lostAt = -Infinity;
  async function check() {
    if (performance.now() > lostAt + CALM) patience = PATIENCE;
    try {
      await withPatience(read(PLACE), offline, patience);
    } catch (error) {
      if (!failedWith('offline', error)) return;
      // The line may only be very slow. Then nothing would arrive if each check opened a new connection.
      patience = Math.min(2 * patience, MOST);
      lostAt = performance.now();
      await openAnew();
    }
  }
  return () => (checking ??= check().finally(() => (checking = undefined)));
}
