import { orderByAsc } from '@/foundation/commonUtils';
import type { ActivePlacementTest, PlacementTestQuestion, PlacementTestSet } from '@/foundation/records';
import { questionsOfSetRef, testerSetsRef, writingAnswerRef } from '@/foundation/refs/testingRefs';
import { cloud } from '@/platform/cloud';
import { offline, withPatience } from '@/platform/cloud/patience';
import { fetchForExam } from '@/services/examFormulas';
import { latest } from '../base/actions';
import { readList, watchList, watchUntilKnown } from '../base/reads';
import { giveAnswer } from '../answering/givenAnswers';
import { answerAfter, roomFor, isWriting } from './choosing';
import { hasSubjects, minutesOf, subjectOf, type Way, wayOf } from './parts';
import { inGivenOrder } from './shuffling';
import { readState } from './state';
import type { TakenSet, TestRunStore } from './TestRunStore';
import { questionRef, storedIn } from './unsent';

export const running = {
  /**
   * Reads the running part, and watches its answers: the applicant may go on with the test on another device. If no
   * part is running, the result tells where the applicant goes on: see `wayOf`.
   */
  async fetchStudentPlacementTest(this: TestRunStore): Promise<Way | null> {
    const { student, testing } = this.stores;
    const isCurrent = latest(this, 'part');
    // Ignores questions for the next part that are still being read.
    latest(this, 'questions');
    const studentKey = student.uid ?? '';
    const [state] = await Promise.all([readState(studentKey), testing.fetchTestingEnvironment()]);
    if (!isCurrent()) return 'runner';
    this.keepState(state);
    const { marker } = state;
    const way = wayOf(marker, state.registration, Infinity);
    if (way !== 'runner' || !marker) return way;
    const sets = await this.readSets(marker);
    if (!isCurrent()) return way;
    this.sets = sets;
    await withPatience(Promise.all(sets.map((set) => this.watchSet(marker, set))), offline);
    if (!isCurrent()) return way;
    void fetchForExam(this.sets);
    this.isTimeUp = false;
    this.part = { studentKey, marker, minutes: minutesOf(testing.testingOption, hasSubjects(marker)) };
    return way;
  },

  /** The applicant's own sets, in the order that they were given. */
  async readSets(this: TestRunStore, marker: ActivePlacementTest): Promise<readonly TakenSet[]> {
    const copies = testerSetsRef(marker.testingKey);
    const ofSubject = [['subject.key', '==', subjectOf(marker).key]] as const;
    const sets = await readList(hasSubjects(marker) ? { ...copies, where: ofSubject } : copies);
    const whole = (set: PlacementTestSet) => inGivenOrder({ ...set, questions: set.questions ?? [] });
    return orderByAsc(sets, 'created_at').map(whole);
  },

  /** Watches the answers of a set, and its questions, which are documents below it. Essays are part of the set. */
  watchSet(this: TestRunStore, { testingKey }: ActivePlacementTest, set: TakenSet): Promise<void> {
    const { key } = set;
    if (!isWriting(set)) {
      if (set.questions.length) return Promise.resolve();
      const questions = questionsOfSetRef(testerSetsRef(testingKey), key);
      const show = (list: readonly PlacementTestQuestion[]) =>
        this.changeSet(key, (now) => inGivenOrder({ ...now, questions: list }));
      return watchList(this.ofPart, key, questions, show);
    }
    return watchUntilKnown(this.ofPart, key, (tellKnown, fail) =>
      cloud.watch(
        writingAnswerRef(testingKey, key),
        ({ fields }) => {
          this.changeSet(key, (now) => ({ ...now, ...fields }));
          tellKnown();
        },
        fail,
      ),
    );
  },

  /** Stores the chosen entry as the answer to a question, or to one of its fields. */
  studentSelectedAnswer(
    this: TestRunStore,
    set: TakenSet,
    { key }: PlacementTestQuestion,
    chosen: object,
    fieldKey?: string,
  ) {
    const { part } = this;
    const find = (sets: readonly TakenSet[]) =>
      sets.find((own) => own.key === set.key)?.questions.find((own) => own.key === key);
    // The latest answer, since a second quick choice may come before the first is drawn.
    const [shown, stored] = [find(this.tests), find(this.sets)];
    if (!part || !shown || !stored) return;
    const given = {
      question: questionRef(part.marker.testingKey, set.key, key),
      answer: answerAfter(set, shown, chosen, fieldKey),
      room: roomFor(set, shown),
    };
    void giveAnswer(this.stores.outbox, 'testAnswer', given, storedIn(stored));
  },

  changeSet(this: TestRunStore, key: string, change: (set: TakenSet) => TakenSet) {
    this.sets = this.sets.map((set) => (set.key === key ? change(set) : set));
  },
};
