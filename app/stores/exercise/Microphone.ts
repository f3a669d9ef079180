import { makeAutoObservable } from 'mobx';
import type { HearingProblem } from '@/platform/speech';
import { type Heard, SpeakingTry } from '@/services/SpeakingTry';

/** What an exercise shows of its microphone. */
export class Microphone {
  /** From the hold until the verdict, a moment after the release. */
  state: 'idle' | 'listening' | 'closing' = 'idle';
  /** After a touch that was too short, or a try that could hear nothing. */
  tip: 'hold' | HearingProblem | null = null;
  private attempt?: Pick<SpeakingTry<unknown>, 'release' | 'cancel'>;

  constructor() {
    makeAutoObservable<this, 'attempt'>(this, { attempt: false }, { autoBind: true });
  }

  touch() {
    if (this.state === 'idle') this.tip = 'hold';
  }

  /** Begins a try, unless one is open. */
  hold<Match>(events: ConstructorParameters<typeof SpeakingTry<Match>>[0]) {
    if (this.state !== 'idle') return;
    this.state = 'listening';
    this.tip = null;
    const attempt = new SpeakingTry<Match>({
      ...events,
      onVerdict: (heard: Heard<Match>) => {
        this.state = 'idle';
        this.tip = heard.problem ?? null;
        events.onVerdict(heard);
      },
    });
    this.attempt = attempt;
    attempt.hold();
  }

  release() {
    if (this.state !== 'listening') return;
    this.state = 'closing';
    this.attempt?.release();
  }

  /** Ends a try without a verdict. */
  close() {
    this.attempt?.cancel();
    this.state = 'idle';
    this.tip = null;
  }
}
