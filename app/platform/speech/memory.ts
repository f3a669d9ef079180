import { withSay } from './say';
import type { HearingProblem } from './types';

export type * from './types';

/** The problem that listening meets, if a test sets one. */
export const recogniser: { problem?: HearingProblem } = {};

export const isByBrowser: boolean = false;

/** Only hears what a test passes to `say`. */
export const listen = withSay(({ onProblem }) => {
  if (recogniser.problem) onProblem(recogniser.problem);
  return () => {};
});
