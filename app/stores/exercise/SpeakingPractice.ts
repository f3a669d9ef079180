import { makeAutoObservable } from 'mobx';
import type { ActivityItem } from '@/foundation/records';
import type { ExerciseVisit } from './ExerciseVisit';
import { Microphone } from './Microphone';
import { playItem } from './playItem';

/** A word or sentence to be said. */
export interface SpokenItem extends ActivityItem {
  readonly word?: string;
}

interface Kind {
  /** Finds what should be said among what was heard. */
  readonly find: (text: string, alternatives: readonly string[]) => unknown;
  /** Each page begins with its recording. */
  readonly playsFirst: boolean;
}

/** Listening to one item after the other, and saying it. The latest try on an item decides its score. */
export class SpeakingPractice {
  playing = false;
  readonly microphone = new Microphone();
  private silence = () => {};

  constructor(
    readonly visit: ExerciseVisit<SpokenItem>,
    private readonly kind: Kind,
  ) {
    makeAutoObservable(this, { visit: false, microphone: false }, { autoBind: true });
  }

  get item(): SpokenItem | undefined {
    return this.visit.items[this.visit.page];
  }

  get isBusy(): boolean {
    return this.playing || this.microphone.state !== 'idle';
  }

  /** A page shows. */
  begin() {
    this.close();
    if (this.kind.playsFirst) this.play();
  }

  play() {
    const { visit, item } = this;
    if (!item?.soundDownloadURL || this.isBusy) return;
    this.playing = true;
    this.silence = playItem(visit.activity, item, (isHeard) => {
      this.playing = false;
      if (isHeard) visit.completed = visit.isAtEnd;
    });
  }

  hold() {
    const { visit, item } = this;
    if (!item || this.isBusy) return;
    const text = item.word ?? '';
    this.microphone.hold({
      find: (alternatives) => this.kind.find(text, alternatives),
      onSpeech: () => visit.dropVerdict(),
      onVerdict: ({ match, isSilent, partialResults, results }) => {
        if (isSilent) return;
        const isRight = !!match;
        const record = { words: text, remainingScore: 100, score: isRight ? 100 : 0, partialResults, results };
        visit.check(isRight, record, { isNext: true });
      },
    });
  }

  /** Another page lies above this one. A recording plays on, but not into the next exercise. */
  cover() {
    if (this.visit.isLeft) this.close();
    else this.microphone.close();
  }

  close() {
    this.microphone.close();
    this.silence();
    this.playing = false;
  }
}
