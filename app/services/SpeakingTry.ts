import { type HearingProblem, listen } from '@/platform/speech';
import { withNumbersInWords } from './spokenWords';

/** What was heard while the microphone was held. */
export interface Heard<Match> {
  /** What `find` made of it, if the right thing was said. */
  readonly match?: Match;
  /** Nothing was heard, which does not count as a wrong answer. */
  readonly isSilent: boolean;
  /** Why nothing could be heard. */
  readonly problem?: HearingProblem;
  /** What had been heard when the microphone was let go. */
  readonly partialResults: readonly string[];
  readonly results: readonly string[];
}

interface Events<Match> {
  /** Looks for the right answer among the texts that may have been said. */
  find: (alternatives: readonly string[]) => Match | undefined;
  /** Keeps a match even when something else is heard after it. */
  keepsMatch?: boolean;
  onSpeech?: () => void;
  /** Nothing can be heard, although the microphone may still be held. */
  onProblem?: (problem: HearingProblem) => void;
  onVerdict: (heard: Heard<Match>) => void;
}

/** Milliseconds to go on listening: the last words often come after the microphone was let go. */
const LAST_WORDS = 1000;

/** How many of the texts that may have been said are told with the verdict. */
const FEW = 5;

/**
 * Listens from `hold` until some time after `release`, and then gives its verdict, even when the recogniser failed or
 * stopped by itself. `cancel` ends it without a verdict.
 */
export class SpeakingTry<Match> {
  private match?: Match;
  private partialResults: readonly string[] = [];
  private results: readonly string[] = [];
  private hasBegun = false;
  private problem?: HearingProblem;
  private close?: () => void;
  private verdict?: ReturnType<typeof setTimeout>;

  constructor(private readonly events: Events<Match>) {}

  hold() {
    this.close = listen({
      onStart: () => this.begin(),
      onHeard: (alternatives, isFinal) => this.hear(alternatives, isFinal),
      onProblem: (problem) => {
        this.problem ??= problem;
        this.events.onProblem?.(problem);
      },
    });
  }

  release() {
    if (!this.close || this.verdict) return;
    const { partialResults, results } = this;
    this.verdict = setTimeout(() => {
      const isSilent = !this.partialResults.length && !this.results.length;
      const { match, problem } = this;
      this.cancel();
      this.events.onVerdict({ match, isSilent, problem: isSilent ? problem : undefined, partialResults, results });
    }, LAST_WORDS);
  }

  cancel() {
    clearTimeout(this.verdict);
    this.close?.();
    this.close = undefined;
  }

  private begin() {
    if (this.hasBegun) return;
    this.hasBegun = true;
    this.events.onSpeech?.();
  }

  private hear(alternatives: readonly string[], isFinal: boolean) {
    // Some phones do not tell that a person has begun to speak.
    if (alternatives.length) {
      this.begin();
      const match = this.events.find(withNumbersInWords(alternatives));
      this.match = this.events.keepsMatch ? (this.match ?? match) : match;
    }
    const likeliest = alternatives.slice(0, FEW);
    if (isFinal) this.results = likeliest;
    else this.partialResults = likeliest;
  }
}
