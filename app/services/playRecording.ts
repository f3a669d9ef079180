import { logFailure } from '@/foundation/log';
import type { Sound, Stop } from '@/platform/sound';
import { openRecording } from './openRecording';

interface Events {
  /** The recording was downloaded and starts to play. */
  onStart?: () => void;
  /**
   * `missing` when the recording could not be opened, else why it stopped. Not called after the caller stopped it.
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
    const opened = await openRecording(url, name, end);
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
