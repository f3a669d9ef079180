/**
 * Why a sound stopped by itself: it ended, another app or the system silenced it, it failed, or the browser refused to
 * start it since the person had not pressed anything yet.
 */
export type Stop = 'ended' | 'silenced' | 'failed' | 'refused';

/** One sound, ready to play. Times are in seconds. */
export interface Sound {
  readonly duration: number;
  position(): number;
  /** Starts again from the beginning after the end. */
  play(): void;
  pause(): void;
  /** Times outside the sound mean its start or its end. */
  seek(time: number): void;
  /** Ends the sound for good. Nothing else may be called after this. */
  release(): void;
}

/** Opens a file of this device, or one that ships with the app. Fails when it can't be played. */
export type OpenSound = (address: string | number, onStop: (stop: Stop) => void) => Promise<Sound>;
