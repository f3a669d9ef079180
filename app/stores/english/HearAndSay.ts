import { makeAutoObservable } from 'mobx';
import type { ActivityItem } from '@/foundation/records';
import type { HearingProblem } from '@/platform/speech';
import { type Heard, SpeakingTry } from '@/services/SpeakingTry';
import type { ExerciseVisit } from './ExerciseVisit';
import { playItem } from './playItem';

/** Plays the recordings of an exercise and listens to the student, but only one of them at a time. */
export class HearAndSay {
  /** `listening` while the microphone is held. `closing` after that, until the result is known. */
  state: 'idle' | 'playing' | 'listening' | 'closing' = 'idle';
  /** A hint above the microphone: it was touched but not held, or nothing could be heard. */
  tip: 'hold' | HearingProblem | null = null;
  private end = () => {};
  private attempt?: Pick<SpeakingTry<unknown>, 'release'>;

  constructor(readonly visit: Pick<ExerciseVisit, 'activity' | 'isLeft'>) {
    makeAutoObservable<this, 'end' | 'attempt'>(this, { visit: false, end: false, attempt: false }, { autoBind: true });
  }

  get isBusy(): boolean {
    return this.state !== 'idle';
  }

  play(item: ActivityItem, onEnd: Parameters<typeof playItem>[2]) {
    if (this.isBusy) return;
    this.state = 'playing';
    this.end = playItem(this.visit.activity, item, (...how) => {
      this.state = 'idle';
      onEnd(...how);
    });
  }

  /** Called when the microphone was touched, but not held. */
  touch() {
    if (!this.isBusy) this.tip = 'hold';
  }

  hold<Match>(events: ConstructorParameters<typeof SpeakingTry<Match>>[0]) {
    if (this.isBusy) return;
    this.state = 'listening';
    this.tip = null;
    const attempt = new SpeakingTry<Match>({
      ...events,
      onProblem: (problem) => (this.tip = problem),
      onVerdict: (heard: Heard<Match>) => {
        this.state = 'idle';
        this.tip = heard.problem ?? null;
        events.onVerdict(heard);
      },
    });
    this.attempt = attempt;
    this.end = () => attempt.cancel();
    attempt.hold();
  }

  release() {
    if (this.state !== 'listening') return;
    this.state = 'closing';
    this.attempt?.release();
  }

  /** Called when another page covers this one. A recording goes on, unless that page is the next exercise. */
  cover() {
    if (this.state !== 'playing' || this.visit.isLeft) this.close();
  }

  /** Stops a recording, and ends listening without a result. */
  close() {
    this.end();
    this.state = 'idle';
    this.tip = null;
  }
}
