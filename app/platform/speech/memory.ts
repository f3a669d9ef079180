import { openToSay } from './say';
import type { HearingProblem } from './types';

export type * from './types';

/** What this device can't do, if a test says so. */
export const recogniser: { problem?: HearingProblem } = {};

/** Hears what a test has somebody `say`. */
export const listen = openToSay(({ onProblem }) => {
  if (recogniser.problem) onProblem(recogniser.problem);
  return () => {};
});
