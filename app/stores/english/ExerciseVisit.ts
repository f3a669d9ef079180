import { makeAutoObservable } from 'mobx';
import { pushObjArray } from '@/foundation/commonUtils';
import type {
  ActivityItem,
  ActivityResult,
  ChosenExercise,
  EnglishLesson,
  ItemResult,
  Keyed,
  Maybe,
  ResourceActivity,
} from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { latest } from '../base/actions';
import { chosenExercise } from './englishActivities';
import { lessonRef, resultRef } from './resultPlaces';
import type { StudentStore } from '../student/StudentStore';
import { answersIn, progressOf } from './results';

/**
 * Makes the pages of an exercise. It is only called once for each visit, so that shuffled things stay in their order.
 */
export type MakePages<Item> = (items: readonly ActivityItem[], activity: ResourceActivity) => readonly Item[];

interface Judgement {
  /** Whether the item earns its points. Usually only a right answer does. */
  readonly earns?: boolean;
  /** Whether the student can go on to the next page. */
  readonly isNext?: boolean;
}

/** The result of an exercise that has no questions. */
const WHOLE = { totalCompleted: 100, totalCorrect: 100, subActivityRef: null, subActivityKey: null };

/**
 * One visit to an English exercise. It continues where the student stopped, stores the answers, and leads to the next
 * exercise. The state is kept here and not in the student store, since further exercises may open on top. `Given` is
 * what the student enters on a page: a choice, a text, a board.
 */
export class ExerciseVisit<Item extends Keyed = Keyed, Given = unknown> {
  activity: ResourceActivity | null = null;
  /** The lesson that the exercise belongs to, also when it was opened from a skill. */
  lesson: EnglishLesson | null = null;
  items: readonly Item[] = [];
  page = 0;
  /** The results of all answered items, the latest last. */
  results: readonly ItemResult[] = [];
  /** What the student has entered on the current page. */
  given: Given | null = null;
  /** The result of the last check on this page. */
  isCorrect: boolean | null = null;
  isNext = false;
  /** Counts the checks, to tell two with the same result apart. */
  checks = 0;
  /** The last page is done, and the next exercise can follow. */
  completed = false;
  endLesson = false;
  startDate = schoolTime();
  /** The list of questions is open on top of the exercise. */
  isListed = false;
  /** Counts the pages that were shown, also when the same one is shown again. */
  turns = 0;
  private place = '';
  /** Fields of the last result besides the answers. */
  private more?: Partial<ActivityResult>;
  private chosen: ChosenExercise;

  constructor(
    readonly student: StudentStore,
    private readonly makePages: MakePages<Item>,
    /** If true, the exercise is not done as soon as its last page is shown. */
    private readonly waitsAtEnd = false,
    /** The exercise to open, if the student has chosen another one since. */
    chosen?: Maybe<ChosenExercise>,
  ) {
    this.chosen = chosen ?? chosenExercise(student);
    makeAutoObservable(this, { student: false }, { autoBind: true, deep: false });
  }

  /** Whether another exercise was opened from this one. Then the student store holds the data of that one. */
  get isLeft(): boolean {
    const { student, chosen } = this;
    const isOther = chosen.selectLesson && chosen.selectLesson.key !== student.selectLesson?.key;
    return isOther || chosen.selectedActivityKey !== student.selectedActivityKey;
  }

  /** Reads the exercise and the student's earlier answers. */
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
    this.chosen = chosenExercise(this.student);
    this.lesson = this.student.selectedLesson;
    this.place = resultRef(this.student, activity.activityTypeKey, activity.key).$ref;
    this.items = this.makePages(items, activity);
    this.results = answersIn(stored);
    this.startDate = schoolTime();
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

  /** Shows a page, without an answer. */
  show(page: number) {
    this.page = page;
    this.given = null;
    this.isCorrect = null;
    this.isNext = false;
    this.completed = this.isAtEnd && !this.waitsAtEnd;
    this.turns++;
  }

  /** Changes the answer, which has to be checked again. */
  give(given: Given | null) {
    this.given = given;
    this.isCorrect = null;
    this.isNext = false;
  }

  /** Remembered, since a recording goes on while the list of questions is open. */
  setListed(isListed: boolean) {
    this.isListed = isListed;
  }

  /** Lets the student try again. The score of the page stays. */
  dropVerdict() {
    this.isCorrect = null;
  }

  /** Changes what is shown without changing the answer. */
  reveal(given: Given) {
    this.given = given;
  }

  /** Stores the result of an answer, with all others. After a wrong answer, the item earns less. */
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
    void this.save(this.more, [item.key]);
  }

  /** Sends all results. Exercises without single questions give their own progress in `more`. */
  save(more = this.more, answered: readonly string[] = []) {
    this.more = more;
    const { activity, lesson, results, student, startDate } = this;
    if (!activity || this.isLeft) return;
    const { account } = student;
    const items = this.items.map(({ key }) => key);
    const result = {
      key: activity.key,
      skillKey: activity.skillKey,
      skillName: activity.skillName || activity.skillKey,
      resourceLessonRef: lesson && lessonRef(student, lesson.key),
      hasSubActivity: activity.hasSubActivity,
      studentKey: account.key ?? '',
      activityTypeName: activity.activityTypeName,
      startDate,
      endDate: schoolTime(),
      ...progressOf(results, items),
      subActivityRef: results,
      subActivityKey: results.map(({ key }) => key),
      ...more,
    };
    return student.submitGrade(result, result.subActivityKey ? { items, answered } : undefined);
  }

  /** Completes an exercise without questions. `isNext` lets the student go on to the next one. */
  finish(isNext: boolean) {
    this.isNext = isNext;
    void this.save(WHOLE);
  }

  /** Answers that the school does not have yet. */
  get unsent() {
    return this.student.stores.outbox.at('activityResult', this.place);
  }

  /** Opens the next page, or the next exercise after the last. Pages can be skipped. */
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
