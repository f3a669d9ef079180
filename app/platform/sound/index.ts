import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import type { OpenSound, Sound } from './types';

export type * from './types';

let mode: Promise<void> | undefined;

export const openSound: OpenSound = async (address, onStop) => {
  // Otherwise an iPhone in silent mode would play nothing.
  mode ??= setAudioModeAsync({ playsInSilentMode: true });
  await mode;
  const player = createAudioPlayer(address, { updateInterval: 250 });
  let isWanted = false;
  let isHeard = false;
  const sound: Sound = {
    get duration() {
      return player.duration;
    },
    position: () => player.currentTime,
    play() {
      isWanted = true;
      isHeard = false;
      if (player.currentTime >= player.duration - 0.05) void player.seekTo(0);
      player.play();
    },
    pause() {
      isWanted = false;
      player.pause();
    },
    seek: (time) => void player.seekTo(Math.min(Math.max(time, 0), player.duration)),
    release() {
      isWanted = false;
      player.pause();
      player.release();
    },
  };

  return new Promise((resolve, reject) => {
    player.addListener('playbackStatusUpdate', (status) => {
      if (status.isLoaded && status.duration) resolve(sound);
      else if (status.error) {
        player.remove();
        return reject(new Error('The sound can’t be played.'));
      }
      isHeard ||= status.playing;
      const stop = status.error ? 'failed' : status.didJustFinish ? 'ended' : 'silenced';
      const goesOn = !isHeard || status.playing || status.isBuffering;
      if (!isWanted || (stop === 'silenced' && goesOn)) return;
      isWanted = false;
      onStop(stop);
    });
  });
};
