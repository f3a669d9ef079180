import { makeAutoObservable } from 'mobx';
import { pushObjArray, sum, toNull } from '@/foundation/commonUtils';
import type {
  ActivityItem,
  ActivityResult,
  EnglishLesson,
  ItemResult,
  Keyed,
  Progress,
  ResourceActivity,
} from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { latest } from '../actions';
import { resultRef } from '../student/englishActivities';
import type { StudentStore } from '../student/StudentStore';

/** The pages of a visit. Made once, so that what is shuffled stays in its place. */
export type MakePages<Item> = (items: readonly ActivityItem[], activity: ResourceActivity) => readonly Item[];

interface Judgement {
  /** What a right answer earns, also for one that was shown. */
  readonly earns?: boolean;
  /** The page needs no further answer. */
  readonly isNext?: boolean;
}

/** Of words that are only listened to, just the keys are stored. */
const heard = (key: string, index: number): ItemResult => ({
  key,
  index,
  remainingScore: 100,
  score: 100,
  correct: true,
});

/** The result of an exercise that has no questions. */
const WHOLE = { totalCompleted: 100, totalCorrect: 100, subActivityRef: null, subActivityKey: null };

const choiceOf = (student: StudentStore) => ({
  selectedActivityKey: student.selectedActivityKey,
  selectedActivityTypeKey: student.selectedActivityTypeKey,
  selectedSkillKey: student.selectedSkillKey,
  selectLesson: student.selectLesson,
});

/**
 * One opening of an English exercise: it goes on where the student stopped, keeps what they answer, and leads to the next
 * exercise. It holds what it shows by itself, since further exercises may lie above it.
 *
 * `Given` is what the student does on a page before and after it is checked: a choice, a text, a board.
 */
export class ExerciseVisit<Item extends Keyed = Keyed, Given = unknown> {
  activity: ResourceActivity | null = null;
  lesson: EnglishLesson | null = null;
  items: readonly Item[] = [];
  page = 0;
  /** One for each answered item, the latest last. */
  results: readonly ItemResult[] = [];
  /** Of the page that shows. */
  given: Given | null = null;
  /** Of the last check on this page. */
  isCorrect: boolean | null = null;
  isNext = false;
  /** Tells one check from the next with the same verdict. */
  checks = 0;
  /** Behind the last page the next exercise follows. */
  completed = false;
  endLesson = false;
  startDate = new Date();
  /** The list of its items lies above it. */
  isListed = false;
  /** Counts the pages that were shown, also the same one anew. */
  turns = 0;
  private place = '';
  /** What the last result held beside the answers. */
  private more?: Partial<ActivityResult>;
  private chosen: ReturnType<typeof choiceOf>;

  constructor(
    readonly student: StudentStore,
    private readonly makePages: MakePages<Item>,
    /** The last page does not lead on by itself: what is heard there does, or a press. */
    private readonly waitsAtEnd = false,
  ) {
    this.chosen = choiceOf(student);
    makeAutoObservable(this, { student: false }, { autoBind: true, deep: false });
  }

  /** Whether another exercise was opened from this one. What the store holds is no longer this one's then. */
  get isLeft(): boolean {
    const { student, chosen } = this;
    const isOther = chosen.selectLesson && chosen.selectLesson.key !== student.selectLesson?.key;
    return isOther || chosen.selectedActivityKey !== student.selectedActivityKey;
  }

  /** Reads the exercise, and what the student has answered before. */
  async open() {
    const { student, chosen } = this;
    const isLatest = latest(this, 'open');
    Object.assign(student, chosen);
    let items: readonly ActivityItem[] = [];
    await student.fetchSelectedActivity(chosen.selectedActivityKey ?? '', (found = []) => (items = found));
    const activity = student.selectedActivity;
    if (!activity || !isLatest() || this.isLeft) return;
    const stored = await student.fetchStudentActivity();
    if (isLatest() && !this.isLeft) this.begin(activity, items, stored);
  }

  private begin(activity: ResourceActivity, items: readonly ActivityItem[], stored: Partial<ActivityResult>) {
    this.activity = activity;
    this.chosen = choiceOf(this.student);
    this.lesson = this.student.selectLesson;
    this.place = resultRef(this.student, activity.activityTypeKey, activity.key).$ref;
    this.items = this.makePages(items, activity);
    this.results = stored.subActivityRef ?? stored.subActivityKey?.map(heard) ?? [];
    this.startDate = new Date();
    this.endLesson = false;
    const last = stored.subActivityKey?.at(-1);
    this.show(
      Math.max(
        0,
        this.items.findIndex(({ key }) => key === last),
      ),
    );
    this.completed = this.isAtEnd;
  }

  get isAtEnd(): boolean {
    return this.page === this.items.length - 1;
  }

  /** A page always begins without an answer. */
  show(page: number) {
    this.page = page;
    this.given = null;
    this.isCorrect = null;
    this.isNext = false;
    this.completed = this.isAtEnd && !this.waitsAtEnd;
    this.turns++;
  }

  /** What was changed has to be checked anew. */
  give(given: Given | null) {
    this.given = given;
    this.isCorrect = null;
    this.isNext = false;
  }

  /** The recording plays on below the list of items. */
  setListed(isListed: boolean) {
    this.isListed = isListed;
  }

  /** The student tries again. What was reached on the page stays. */
  dropVerdict() {
    this.isCorrect = null;
  }

  /** What only shows more, and changes no answer. */
  reveal(given: Given) {
    this.given = given;
  }

  /** Tells whether the answer is right, and stores it with all others. After a wrong one, an item earns less. */
  check(isCorrect: boolean, answer: Partial<ItemResult>, { earns = isCorrect, isNext = isCorrect }: Judgement = {}) {
    const item = this.items[this.page];
    if (!item) return;
    const earlier = this.results.find(({ key }) => key === item.key);
    const remainingScore = !earlier || (earlier.correct && earlier.score === 100) ? 100 : 60;
    this.results = pushObjArray(this.results, {
      key: item.key,
      index: this.page,
      remainingScore,
      score: earns ? remainingScore : 0,
      correct: isCorrect,
      ...answer,
    });
    this.isCorrect = isCorrect;
    this.isNext = isNext;
    this.checks++;
    void this.save();
  }

  /** The school may have taken an item away: its answer stays, and counts no more. */
  private get progress(): Progress {
    const keys = this.items.map(({ key }) => key);
    const counted = this.results.filter(({ key }) => keys.includes(key));
    const total = keys.length || 1;
    return { totalCompleted: (100 * counted.length) / total, totalCorrect: sum(counted, 'score') / total };
  }

  /** Exercises that are not answered item by item say themselves how far they are. */
  save(more = this.more) {
    this.more = more;
    const { activity, results, student, startDate } = this;
    if (!activity || this.isLeft) return;
    const { account } = student;
    return student.submitGrade({
      key: activity.key,
      skillKey: activity.skillKey,
      skillName: activity.skillName || activity.skillKey,
      resourceLessonRef: toNull(account.currentLessonRef),
      hasSubActivity: activity.hasSubActivity,
      studentKey: account.key ?? '',
      activityTypeName: activity.activityTypeName,
      startDate,
      endDate: new Date(),
      ...this.progress,
      subActivityRef: results,
      subActivityKey: results.map(({ key }) => key),
      ...more,
    });
  }

  /** For an exercise without questions. `isNext`: there is nothing more to do in it. */
  finish(isNext: boolean) {
    this.isNext = isNext;
    void this.save(WHOLE);
  }

  /** Answers that the school does not have yet. */
  get unsent() {
    return this.student.stores.outbox.at('activityResult', this.place);
  }

  /** The way on. Items may be left out. */
  next(navigation: Navigation) {
    if (!this.completed) {
      if (this.page + 1 < this.items.length) this.show(this.page + 1);
      else this.completed = true;
      return;
    }
    if (this.isLeft) return;
    this.student.nextActivity(navigation);
    this.endLesson = this.student.endLesson;
  }
}
