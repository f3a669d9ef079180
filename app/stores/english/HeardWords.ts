import { makeAutoObservable } from 'mobx';
import { pushObjArray } from '@/foundation/commonUtils';
import type { ActivityItem } from '@/foundation/records';
import type { ExerciseVisit } from './ExerciseVisit';
import { playItem } from './playItem';
import { heard } from './results';

/** Milliseconds between the page of a word and its recording. */
const PAUSE = 300;

/**
 * New words, one after the other. Each counts when its recording was played to the end, even if the student has gone on
 * to the next page.
 */
export class HeardWords {
  /** Functions that stop the recordings that are playing. */
  private recordings: ReadonlySet<() => void> = new Set();
  private next?: ReturnType<typeof setTimeout>;

  constructor(readonly visit: ExerciseVisit<ActivityItem>) {
    makeAutoObservable<this, 'next'>(this, { visit: false, next: false }, { autoBind: true, deep: false });
  }

  get playing(): boolean {
    return this.recordings.size > 0;
  }

  /** Called when a page is shown. */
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
    visit.results = pushObjArray(visit.results, heard(key, index));
    visit.isNext ||= index === visit.page;
    visit.completed = visit.isAtEnd;
    void visit.save({ subActivityRef: null }, [key]);
  }

  /** Called when another page covers this one. Recordings go on, unless that page is the next exercise. */
  cover() {
    if (this.visit.isLeft) this.close();
  }

  close() {
    clearTimeout(this.next);
    this.recordings.forEach((silence) => silence());
    this.recordings = new Set();
  }
}
