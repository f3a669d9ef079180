import { makeAutoObservable } from 'mobx';
import type { ActivityItem } from '@/foundation/records';
import type { ExerciseVisit } from './ExerciseVisit';
import { HearAndSay } from './HearAndSay';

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
  readonly sound: HearAndSay;

  constructor(
    readonly visit: ExerciseVisit<SpokenItem>,
    private readonly kind: Kind,
  ) {
    this.sound = new HearAndSay(visit);
    makeAutoObservable(this, { visit: false, sound: false }, { autoBind: true });
  }

  get item(): SpokenItem | undefined {
    return this.visit.items[this.visit.page];
  }

  /** A page shows. */
  begin() {
    this.sound.close();
    if (this.kind.playsFirst) this.play();
  }

  play() {
    const { visit, item } = this;
    if (!item?.soundDownloadURL) return;
    this.sound.play(item, (isHeard) => {
      if (isHeard) visit.completed = visit.isAtEnd;
    });
  }

  hold() {
    const { visit, item } = this;
    if (!item) return;
    const text = item.word ?? '';
    this.sound.hold({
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
}
