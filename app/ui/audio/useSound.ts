import { useEffect, useEffectEvent, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Sound } from '@/platform/sound';
import { whenLineIsBack } from '@/services/line';
import { openRecording } from '@/services/openRecording';
import { useWhenCovered } from '../navigation';

export interface SoundProps {
  /** The address of the sound, in the cloud or on this device. */
  url: string;
  /** The name under which the sound is stored on this device. */
  filename: string;
  /** Gets the position in seconds, ten times a second. */
  listeningTime?: (seconds: number) => void;
  /** Called when another page covers this one. If it returns `true`, the sound goes on. */
  goesOn?: () => boolean;
}

const TICK = 100;

/** The sound that is playing. It stops when another one starts. */
let heard: { readonly sound: Sound; readonly pause: () => void } | undefined;

export type Playback = ReturnType<typeof useSound>;

/**
 * Loads a sound and controls it for a bar. It is loaded as soon as `wanted` is true, and stops when the bar is removed.
 */
export function useSound({ url, filename, listeningTime, goesOn }: SoundProps, wanted = true) {
  const [sound, setSound] = useState<Sound>();
  const [failed, setFailed] = useState(false);
  const [paused, setPaused] = useState(true);
  const [currentTime, setCurrentTime] = useState(0);

  useEffect(() => {
    if (!wanted || failed) return;
    let opened: Sound | undefined;
    let isShown = true;
    async function load() {
      opened = await openRecording(url, filename, (stop) => {
        if (stop === 'failed') logFailure('sound', new Error(stop));
        setPaused(true);
      });
      if (isShown) setSound(opened);
      else opened.release();
    }
    load().catch((error) => {
      logFailure('failed to load the sound', error);
      if (isShown) setFailed(true);
    });
    return () => {
      isShown = false;
      if (heard?.sound === opened) heard = undefined;
      opened?.release();
    };
  }, [url, filename, wanted, failed]);
  const retry = () => setFailed(false);
  useEffect(() => (failed ? whenLineIsBack(retry) : undefined), [failed]);

  const tick = useEffectEvent(() => {
    if (!sound) return;
    setCurrentTime(sound.position());
    listeningTime?.(sound.position());
  });
  useEffect(() => {
    if (paused) return;
    const timer = setInterval(() => tick(), TICK);
    return () => clearInterval(timer);
  }, [paused]);

  function pause() {
    sound?.pause();
    setPaused(true);
  }
  function play() {
    if (!sound) return;
    if (heard?.sound !== sound) heard?.pause();
    heard = { sound, pause };
    sound.play();
    setPaused(false);
  }
  useWhenCovered(() => !goesOn?.() && pause());
  function playFrom(time: number) {
    sound?.seek(time);
    setCurrentTime(time);
    play();
  }
  return {
    duration: sound?.duration ?? 0,
    currentTime,
    loading: wanted && !sound && !failed,
    failed,
    retry,
    paused,
    play,
    pause,
    onStartScroll: pause,
    onEndScroll: playFrom,
    /** After a jump the sound always plays. */
    onSeek: (seconds: number) => playFrom(currentTime + seconds),
  };
}
