/**
 * What a sound did by itself: it came to its end, another app or the system silenced it, it could not go on, or the
 * browser did not let it begin since nobody had pressed anything.
 */
export type Stop = 'ended' | 'silenced' | 'failed' | 'refused';

/** One sound, ready to be heard. Times are in seconds. */
export interface Sound {
  readonly duration: number;
  position(): number;
  /** A sound that has ended begins anew. */
  play(): void;
  pause(): void;
  /** A time before the start or behind the end counts as that one. */
  seek(time: number): void;
  /** Silences it for good: nothing else may be asked of it any more. */
  release(): void;
}

/** Opens a file of this device, or one that ships with the app. Fails when it can't be played. */
export type OpenSound = (address: string | number, onStop: (stop: Stop) => void) => Promise<Sound>;
