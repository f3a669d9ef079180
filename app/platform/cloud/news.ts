import { newId } from './newId';
import { offline, withPatience } from './patience';
import { CloudError, type Documents } from './types';

/** Milliseconds after which a change that stalls on its way is given up. */
const PATIENCE = 20_000;

/**
 * The server answers whoever writes a moment before it tells the devices that watch. A page that goes on in between
 * would still see what was there before: an exam that has just begun would look like one that is over.
 */
export function withNews({ bring, watch }: Pick<Documents, 'bring' | 'watch'>) {
  /**
   * The server answers a watch that begins now with everything that was stored before, and no other watch of this device
   * is behind it then. Nothing else may watch this place, or the answer would come from there. Everybody may read it.
   */
  const whenUpToDate = () =>
    new Promise<void>((resolve, reject) => {
      const release = watch(
        { $ref: `sys_apps/${newId()}` },
        ({ fromCache }) => {
          release();
          if (fromCache) reject(new CloudError('offline'));
          else resolve();
        },
        reject,
      );
    });
  // Without a line, watches say themselves that they may be behind.
  const untilHeard = () => whenUpToDate().catch(() => {});

  const change: Documents['change'] = (ref, make) => {
    let isGivenUp = false;
    const writesInTime: typeof make = async (stored) => {
      const writes = await make(stored);
      // What has left the device can't be called back, but this has not.
      return isGivenUp ? offline() : writes;
    };
    const giveUp = () => {
      isGivenUp = true;
      return offline();
    };
    return withPatience(bring(ref, writesInTime).then(untilHeard), giveUp, PATIENCE);
  };
  const send: Documents['send'] = (...writes) =>
    withPatience(bring(undefined, async () => writes).then(untilHeard), offline, PATIENCE);
  return { change, send, whenUpToDate };
}
