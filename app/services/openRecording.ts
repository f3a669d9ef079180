import { logFailure } from '@/foundation/log';
import { withPatience } from '@/platform/cloud/patience';
import { openSound, type Sound, type Stop } from '@/platform/sound';
import { addSound, checkSound, isLocal, removeSound } from './fileCache';

const PATIENCE = 15_000;

/**
 * Opens a recording, of which this device keeps a copy under `name`. A copy that can't be played, such as the sign-in
 * page of a public network, is replaced. Some hosts let browsers play a file but not store it, so the last try is to
 * play it from its address. Fails if that can't be done either.
 */
export async function openRecording(url: string, name: string, onStop: (stop: Stop) => void): Promise<Sound> {
  if (!url) throw new Error('There is no recording.');
  for (const findCopy of isLocal(url) ? [] : [checkSound, () => addSound(url, name)]) {
    const copy = await findCopy(name).catch((error) => logFailure('copy of a recording', error));
    if (!copy) continue;
    try {
      return await openSound(copy, onStop);
    } catch (error) {
      logFailure('copy of a recording', error);
      await removeSound(copy);
    }
  }
  const opening = openSound(url, onStop);
  return withPatience(
    opening,
    () => {
      opening.then((sound) => sound.release()).catch(() => {});
      throw new Error('The recording does not come.');
    },
    PATIENCE,
  );
}
