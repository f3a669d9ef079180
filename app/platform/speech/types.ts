export interface Hearing {
  /** Somebody has begun to speak. */
  onStart: () => void;
  /** What may have been said, the likeliest first. `isFinal` is false while the rest is awaited. */
  onHeard: (alternatives: readonly string[], isFinal: boolean) => void;
  /** It can't listen, and why. When it stops for any other reason, nothing is told. */
  onProblem: (problem: HearingProblem) => void;
}

export type HearingProblem = 'not-allowed' | 'unavailable';

/** Opens the microphone for American English, and gives what closes it. Only one listens at a time. */
export type Listen = (hearing: Hearing) => () => void;
