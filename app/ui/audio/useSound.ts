import { useEffect, useEffectEvent, useState } from 'react';
import { getSound } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import { openSound, type Sound } from '@/platform/sound';
import { useWhenCovered } from '../navigation';

export interface SoundProps {
  /** Where the sound is in the cloud, or on this device. */
  url: string;
  /** The name under which it is kept on this device. */
  filename: string;
  /** Hears ten times a second where the sound is, in seconds. */
  listeningTime?: (seconds: number) => void;
  /** Asked when another page covers the bar: whether the sound goes on below it. */
  goesOn?: () => boolean;
}

const TICK = 100;

/** The sound that plays. It falls silent when another one begins. */
let heard: { readonly sound: Sound; readonly pause: () => void } | undefined;

export type Playback = ReturnType<typeof useSound>;

/** A sound with what a bar shows of it. It is fetched as soon as it is wanted, and falls silent when its bar goes. */
export function useSound({ url, filename, listeningTime, goesOn }: SoundProps, wanted = true) {
  const [sound, setSound] = useState<Sound>();
  const [failed, setFailed] = useState(false);
  const [paused, setPaused] = useState(true);
  const [currentTime, setCurrentTime] = useState(0);

  useEffect(() => {
    if (!wanted) return;
    let opened: Sound | undefined;
    let isShown = true;
    async function load() {
      const address = await getSound(url, filename);
      if (!isShown) return;
      if (!address) throw new Error('The sound can’t be had.');
      opened = await openSound(address, (stop) => {
        if (stop === 'failed') logFailure('sound', new Error(stop));
        setPaused(true);
      });
      if (isShown) setSound(opened);
      else opened.release();
    }
    load().catch((error) => {
      logFailure('failed to load the sound', error);
      setFailed(true);
    });
    return () => {
      isShown = false;
      if (heard?.sound === opened) heard = undefined;
      opened?.release();
    };
  }, [url, filename, wanted]);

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
    paused,
    play,
    pause,
    onStartScroll: pause,
    onEndScroll: playFrom,
    /** A jump always goes on playing. */
    onSeek: (seconds: number) => playFrom(currentTime + seconds),
  };
}
