import { getSound } from './fileCache';
import { logFailure } from '@/foundation/log';
import { openSound, type Sound, type Stop } from '@/platform/sound';

interface Events {
  /** It is about to be heard: until then it was fetched. */
  onStart?: () => void;
  /** `missing` when the recording could not be had, else how it stopped. Not told after it was silenced. */
  onEnd: (end: Stop | 'missing') => void;
}

/** Plays a recording once, from the copy that this device keeps under `name`. Gives what silences it. */
export function playRecording(url: string, name: string, { onStart, onEnd }: Events): () => void {
  let sound: Sound | undefined;
  let isWanted = true;
  function release() {
    isWanted = false;
    sound?.release();
    sound = undefined;
  }
  function end(how: Parameters<typeof onEnd>[0]) {
    if (!isWanted) return;
    release();
    onEnd(how);
  }
  async function play() {
    const address = url && (await getSound(url, name));
    if (!address) return end('missing');
    const opened = await openSound(address, end);
    if (!isWanted) return opened.release();
    sound = opened;
    opened.play();
    onStart?.();
  }
  play().catch((error) => {
    logFailure('recording', error);
    end('missing');
  });
  return release;
}
