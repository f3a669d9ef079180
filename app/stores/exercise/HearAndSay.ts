import { makeAutoObservable } from 'mobx';
import type { ActivityItem } from '@/foundation/records';
import type { HearingProblem } from '@/platform/speech';
import { type Heard, SpeakingTry } from '@/services/SpeakingTry';
import type { ExerciseVisit } from './ExerciseVisit';
import { playItem } from './playItem';

/** The recordings and the microphone of an exercise. Only one of them is at work at a time. */
export class HearAndSay {
  /** A try is open from its hold until the verdict, a moment after the release. */
  state: 'idle' | 'playing' | 'listening' | 'closing' = 'idle';
  /** After a touch that was too short, or a try that could hear nothing. */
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

  /** The microphone was touched, not held. */
  touch() {
    if (!this.isBusy) this.tip = 'hold';
  }

  hold<Match>(events: ConstructorParameters<typeof SpeakingTry<Match>>[0]) {
    if (this.isBusy) return;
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
    this.end = () => attempt.cancel();
    attempt.hold();
  }

  release() {
    if (this.state !== 'listening') return;
    this.state = 'closing';
    this.attempt?.release();
  }

  /** Another page lies above this one. A recording plays on, but not into the next exercise. */
  cover() {
    if (this.state !== 'playing' || this.visit.isLeft) this.close();
  }

  /** Silences what plays, and ends a try without a verdict. */
  close() {
    this.end();
    this.state = 'idle';
    this.tip = null;
  }
}
