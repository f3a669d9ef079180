import { type HearingProblem, listen } from '@/platform/speech';
import { withNumbersInWords } from './spokenWords';

/** What was heard while the microphone was held. */
export interface Heard<Match> {
  /** What `find` made of it, if the right thing was said. */
  readonly match?: Match;
  /** Whether the try is right or wrong. It is neither if nothing was heard, or perhaps not all that was said. */
  readonly isJudged: boolean;
  /** Why not all could be heard, unless the right thing was. */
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
      const { match } = this;
      const problem = match ? undefined : this.problem;
      const isJudged = !problem && this.partialResults.length + this.results.length > 0;
      this.cancel();
      this.events.onVerdict({ match, isJudged, problem, partialResults, results });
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
    // After a problem only tests and demos still speak, and what they say has to count.
    this.problem = undefined;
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
