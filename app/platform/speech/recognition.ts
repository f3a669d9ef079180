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

/** What may have been said between two pauses, the likeliest text first. */
export type Piece = readonly string[];

/** Enough for every alternative of three pieces. */
const MOST = options.maxAlternatives ** 3;

/**
 * What may have been said as a whole. A recogniser begins a new piece after each pause, also within a sentence, and some
 * pieces may belong to a false start. So these are the texts of all pieces, and of only the last three, two and one. Any
 * alternative of a piece may go with any of the next.
 */
export function wholeTexts(pieces: readonly Piece[]): readonly string[] {
  const heard = pieces.map((piece) => piece.map((text) => text.trim()).filter(Boolean)).filter(({ length }) => length);
  let joined = [{ text: '', rank: 0 }];
  let texts: readonly string[] = [];
  for (const [place, piece] of heard.reverse().entries()) {
    joined = piece
      .flatMap((first, rank) =>
        joined.map((rest) => ({ text: `${first} ${rest.text}`.trim(), rank: rank + rest.rank })),
      )
      .sort((one, other) => one.rank - other.rank)
      .slice(0, MOST);
    if (place < 3 || place === heard.length - 1) texts = [...joined.map(({ text }) => text), ...texts];
  }
  return [...new Set(texts)];
}
