export interface Hearing {
  /** The person has begun to speak. It may be called several times. */
  onStart: () => void;
  /**
   * What may have been said, the likeliest first. After a pause, what was said before it is part of some of the texts.
   * With `isFinal` false, more is to come.
   */
  onHeard: (alternatives: readonly string[], isFinal: boolean) => void;
  /** Listening is not possible. It is not called when listening ends for any other reason. */
  onProblem: (problem: HearingProblem) => void;
}

export type HearingProblem = 'not-allowed' | 'unavailable';

/** Listens to American English. Call what it returns to stop. Only one can listen at a time. */
export type Listen = (hearing: Hearing) => () => void;
