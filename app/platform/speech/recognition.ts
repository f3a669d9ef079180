import type { HearingProblem } from './types';

/** How to listen, on phones and in browsers. The last words often arrive only as an interim result. */
export const options = { lang: 'en-US', interimResults: true, maxAlternatives: 5, continuous: true };

/** The errors that make listening impossible. Others, such as silence, do not matter. */
export const problems: Readonly<Record<string, HearingProblem | undefined>> = {
  'not-allowed': 'not-allowed',
  'service-not-allowed': 'unavailable',
  'language-not-supported': 'unavailable',
  'audio-capture': 'unavailable',
  network: 'unavailable',
};
