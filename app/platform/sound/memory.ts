import type { OpenSound, Stop } from './types';

export type * from './types';

/** A sound of ten seconds. A test moves it on. */
export interface HeardSound {
  readonly address: string;
  position: number;
  playing: boolean;
  released: boolean;
  /** Stops the sound from outside. */
  stop(reason: Stop): void;
}

/** Every sound that was opened, the latest last. */
export const sounds: HeardSound[] = [];

/** A file can't be played if its address holds `damaged`, or if it is not on this device. */
export const openSound: OpenSound = async (file, onStop) => {
  const address = String(file);
  if (/damaged|^https?:/.test(address)) throw new Error('damaged');
  const sound: HeardSound = {
    address,
    position: 0,
    playing: false,
    released: false,
    stop(reason) {
      sound.playing = false;
      onStop(reason);
    },
  };
  sounds.push(sound);
  return {
    duration: 10,
    position: () => sound.position,
    play: () => void (sound.playing = true),
    pause() {
      if (sound.released) throw new Error('released');
      sound.playing = false;
    },
    seek: (time) => void (sound.position = time),
    release: () => Object.assign(sound, { playing: false, released: true }),
  };
};
