import { offline, withPatience } from './patience';
import { failedWith, type Presence } from './types';

/** Nobody watches this place, so the answer has to come from the server. It may be a refusal. */
const PLACE = 'status/line';

/**
 * A line can swallow everything and stay open, which the libraries notice only after many minutes. `openAnew` drops such
 * a connection and opens another one.
 */
export function lineCheck(read: Presence['read'], openAnew: () => unknown): Presence['checkConnection'] {
  let checking: Promise<void> | undefined;
  async function check() {
    try {
      await withPatience(read(PLACE), offline);
    } catch (error) {
      if (failedWith('offline', error)) await openAnew();
    }
  }
  return () => (checking ??= check().finally(() => (checking = undefined)));
}
