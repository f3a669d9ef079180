import { type HearingProblem, listen } from '@/platform/speech';

/** What a try at the microphone came to. */
export interface Heard<Match> {
  /** What was asked for, when it was said. */
  readonly match?: Match;
  /** Nothing was heard: that is no wrong answer. */
  readonly isSilent: boolean;
  /** Why it could hear nothing. */
  readonly problem?: HearingProblem;
  /** What it had heard when the microphone was let go. */
  readonly partialResults: readonly string[];
  readonly results: readonly string[];
}

interface Events<Match> {
  /** Looks for what should be said among what may have been said. */
  find: (alternatives: readonly string[]) => Match | undefined;
  /** What was found stays found, whatever is heard after it. */
  keepsMatch?: boolean;
  onSpeech?: () => void;
  onVerdict: (heard: Heard<Match>) => void;
}

/** The last words often come after the microphone was let go. */
const LAST_WORDS = 1000;

/**
 * One try at the microphone. It is open from the hold until its verdict, whether the recogniser is still starting or has
 * stopped by itself, and ends by its release or by `cancel`, which gives no verdict.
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
      onProblem: (problem) => (this.problem ??= problem),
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
    // Some phones tell what was said, but not that somebody speaks.
    if (alternatives.length) {
      this.begin();
      const match = this.events.find(alternatives);
      this.match = this.events.keepsMatch ? (this.match ?? match) : match;
    }
    if (isFinal) this.results = alternatives;
    else this.partialResults = alternatives;
  }
}
