import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Maybe, StoredFile } from '@/foundation/records';
import { alert } from '@/platform/alerts';
import type { Sound } from '@/platform/sound';
import { openRecording } from '@/services/openRecording';
import { useWhenCovered } from '@/ui/navigation';

/** Plays one recording at a time. It stops when the page closes or another one covers it. */
export function useClip() {
  const [isPlaying, setPlaying] = useState(false);
  const release = useRef<() => void>(undefined);
  const silence = () => release.current?.();
  useEffect(() => silence, []);
  useWhenCovered(silence);

  /** Resolves at the end of the recording. False if it could not be played. */
  async function play(file: Maybe<StoredFile>): Promise<boolean> {
    setPlaying(true);
    let sound: Sound | undefined;
    let isWanted = true;
    try {
      await new Promise<void>((resolve, reject) => {
        release.current = () => {
          isWanted = false;
          resolve();
        };
        openRecording(file?.downloadUrl ?? '', file?.key ?? '', () => resolve()).then((opened) => {
          if (!isWanted) return opened.release();
          sound = opened;
          opened.play();
        }, reject);
      });
      return isWanted;
    } catch (error) {
      logFailure('clip', error);
      alert('Access Denied', 'File not found.');
      return false;
    } finally {
      sound?.release();
      setPlaying(false);
    }
  }
  return { isPlaying, play };
}
