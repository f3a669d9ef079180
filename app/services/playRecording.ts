import { getSound } from './fileCache';
import { logFailure } from '@/foundation/log';
import { openSound, type Sound, type Stop } from '@/platform/sound';

interface Events {
  /** The recording was downloaded and starts to play. */
  onStart?: () => void;
  /**
   * `missing` when the recording could not be downloaded, else why it stopped. Not called after the caller stopped it.
   */
  onEnd: (end: Stop | 'missing') => void;
}

/** Plays a recording once. This device keeps a copy under `name`. Call what it returns to stop it. */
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
