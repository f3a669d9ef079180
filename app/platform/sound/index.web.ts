import type { OpenSound } from './types';

export type * from './types';

/**
 * Players that were made during a touch. In Safari no other one may start by itself, or play a recording that came late
 * after the press.
 */
const players: HTMLAudioElement[] = [];
const ENOUGH = 4;

const preparePlayers = () => {
  while (players.length < ENOUGH) players.push(new Audio());
};
globalThis.addEventListener('click', preparePlayers, true);

/** A recording made in a browser tells its length only after a jump to its end. */
function measure(audio: HTMLAudioElement): Promise<void> {
  if (Number.isFinite(audio.duration)) return Promise.resolve();
  return new Promise((resolve) => {
    audio.ontimeupdate = () => {
      audio.ontimeupdate = null;
      audio.currentTime = 0;
      resolve();
    };
    audio.currentTime = Number.MAX_SAFE_INTEGER;
  });
}

export const openSound: OpenSound = async (address, onStop) => {
  const audio = players.pop() ?? new Audio();
  await new Promise((resolve, reject) => {
    audio.onloadedmetadata = resolve;
    audio.onerror = () => reject(new Error('The sound can’t be played.'));
    audio.src = String(address);
  });
  await measure(audio);

  let isWanted = false;
  const stop = (reason: Parameters<typeof onStop>[0]) => () => {
    if (!isWanted) return;
    isWanted = false;
    onStop(reason);
  };
  audio.onended = stop('ended');
  audio.onerror = stop('failed');
  // This event comes late: the sound may have ended, or play again by now.
  audio.onpause = () => audio.paused && !audio.ended && stop('silenced')();
  return {
    duration: audio.duration,
    position: () => audio.currentTime,
    play() {
      isWanted = true;
      audio.play().catch((error: DOMException) => stop(error.name === 'NotAllowedError' ? 'refused' : 'failed')());
    },
    pause() {
      isWanted = false;
      audio.pause();
    },
    seek(time) {
      audio.currentTime = Math.min(Math.max(time, 0), audio.duration);
    },
    release() {
      isWanted = false;
      audio.pause();
      audio.removeAttribute('src');
    },
  };
};
