import { makeAutoObservable } from 'mobx';
import { pushObjArray } from '@/foundation/commonUtils';
import type { ActivityItem } from '@/foundation/records';
import type { ExerciseVisit } from './ExerciseVisit';
import { playItem } from './playItem';

/** Between a word's page and its recording, in milliseconds. */
const PAUSE = 300;

/** New words, one after the other. Each counts once its recording was heard to the end, also when its page was left. */
export class HeardWords {
  /** The recordings that play now. */
  private recordings: ReadonlySet<() => void> = new Set();
  private next?: ReturnType<typeof setTimeout>;

  constructor(readonly visit: ExerciseVisit<ActivityItem>) {
    makeAutoObservable<this, 'next'>(this, { visit: false, next: false }, { autoBind: true, deep: false });
  }

  get playing(): boolean {
    return this.recordings.size > 0;
  }

  /** A page shows. */
  begin() {
    const word = this.visit.items[this.visit.page];
    clearTimeout(this.next);
    if (word?.soundDownloadURL) this.next = setTimeout(() => this.play(word), PAUSE);
  }

  play(word: ActivityItem) {
    const { visit } = this;
    const silence = playItem(visit.activity, word, (isHeard) => {
      this.recordings = new Set([...this.recordings].filter((other) => other !== silence));
      if (isHeard) this.count(word);
    });
    this.recordings = new Set([...this.recordings, silence]);
  }

  private count({ key }: ActivityItem) {
    const { visit } = this;
    const index = visit.items.findIndex((item) => item.key === key);
    const heard = { key, index, remainingScore: 100, score: 100, correct: true };
    visit.results = pushObjArray(visit.results, heard);
    visit.isNext ||= index === visit.page;
    visit.completed = visit.isAtEnd;
    void visit.save({ subActivityRef: null });
  }

  /** Another page lies above this one. The words play on, but not into the next exercise. */
  cover() {
    if (this.visit.isLeft) this.close();
  }

  close() {
    clearTimeout(this.next);
    this.recordings.forEach((silence) => silence());
    this.recordings = new Set();
  }
}
