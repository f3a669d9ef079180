import type { Hearing, HearingProblem } from './types';

/** How to listen, on phones and in browsers. The last words often arrive only as an interim result. */
export const options = { lang: 'en-US', interimResults: true, maxAlternatives: 5, continuous: true };

/** The errors that make listening impossible. After others, the recogniser starts again. */
const problems: Readonly<Record<string, HearingProblem | undefined>> = {
  'not-allowed': 'not-allowed',
  'service-not-allowed': 'unavailable',
  'language-not-supported': 'unavailable',
  'audio-capture': 'unavailable',
  network: 'unavailable',
};

/** Errors that only tell that nobody has spoken. A child may think before it speaks. */
const silences: readonly string[] = ['no-speech', 'speech-timeout'];

/** How often in a row a recogniser may fail. */
const MOST_FAILURES = 2;

/** Milliseconds. A recogniser that ends sooner without a word or a reason has failed. */
const SHORTEST = 500;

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

const isSaid = (piece: Piece) => piece.some((text) => text.trim());

/**
 * What was said in a browser on Android, where each word is a further piece that repeats all words before it. Only a
 * piece that begins with a blank goes on after the former one.
 */
export const withoutRepeats = (pieces: readonly Piece[]): readonly Piece[] =>
  pieces.filter(isSaid).filter((_piece, place, said) => said[place + 1]?.[0]?.startsWith(' ') ?? true);

/** Listens without a break, though a recogniser ends by itself after a silence. */
export class Listening {
  private before: readonly Piece[] = [];
  private pieces: readonly Piece[] = [];
  /** When the recogniser began to listen. Some end before that or right after it, without an error. */
  private since = Infinity;
  private failures = 0;
  private isOver = false;

  constructor(
    private readonly hearing: Hearing,
    private readonly start: () => void,
  ) {}

  started() {
    this.since = performance.now();
  }

  speechStarted() {
    if (!this.isOver) this.hearing.onStart();
  }

  /** Takes all that was said since the recogniser last started. */
  hear(pieces: readonly Piece[], isFinal: boolean) {
    if (this.isOver) return;
    this.pieces = pieces;
    this.hearing.onHeard(wholeTexts([...this.before, ...pieces]), isFinal);
  }

  fail(error: string) {
    const problem = problems[error];
    if (problem) this.giveUp(problem);
    else this.since = silences.includes(error) ? -Infinity : Infinity;
  }

  ended() {
    if (this.isOver) return;
    const hasListened = performance.now() - this.since >= SHORTEST || this.pieces.some(isSaid);
    this.failures = hasListened ? 0 : this.failures + 1;
    if (this.failures === MOST_FAILURES) return this.giveUp('unavailable');
    this.before = [...this.before, ...this.pieces];
    this.pieces = [];
    this.since = Infinity;
    this.start();
  }

  close() {
    this.isOver = true;
  }

  private giveUp(problem: HearingProblem) {
    if (this.isOver) return;
    this.close();
    this.hearing.onProblem(problem);
  }
}
