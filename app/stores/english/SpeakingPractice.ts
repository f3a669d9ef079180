import { makeAutoObservable } from 'mobx';
import type { ActivityItem } from '@/foundation/records';
import type { ExerciseVisit } from './ExerciseVisit';
import { HearAndSay } from './HearAndSay';

/** A word or sentence to be said. */
export interface SpokenItem extends ActivityItem {
  readonly word?: string;
}

interface Kind {
  /** Looks for the right text among those that may have been said. */
  readonly find: (text: string, alternatives: readonly string[]) => unknown;
  /** Plays the recording when a page opens. */
  readonly playsFirst: boolean;
}

/** Items to listen to and to repeat, one after the other. The latest try decides the score of an item. */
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

  /** Called when a page is shown. */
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
      onVerdict: ({ match, isJudged, partialResults, results }) => {
        if (!isJudged) return;
        const isRight = !!match;
        const record = { words: text, remainingScore: 100, score: isRight ? 100 : 0, partialResults, results };
        visit.check(isRight, record, { isNext: true });
      },
    });
  }
}
