import { orderByAsc } from '@/foundation/commonUtils';
import type { ActivePlacementTest, Maybe, PlacementTestQuestion, WritingAnswer } from '@/foundation/records';
import { questionsOfSetRef, testerSetsRef, writingAnswerRef } from '@/foundation/refs/testingRefs';
import { documentIn } from '@/platform/cloud/values';
import { schoolTime } from '@/services/presence';
import { latest } from '../base/actions';
import { giveAnswer, unsentAnswers } from '../exam/givenAnswers';
import { readDocument, readList } from '../base/reads';
import type { Essay } from './answerWrites';
import { answerAfter } from './choosing';
import { hasSubjects, minutesOf, subjectOf, type Way, wayOf } from './parts';
import { mapStudentTestData } from './questionSets';
import { readState } from './state';
import { isWriting, type TakenSet, type TestRunStore } from './TestRunStore';

export const questionRef = (testingKey: Maybe<string>, setKey: string, questionKey: string) =>
  documentIn(questionsOfSetRef(testerSetsRef(testingKey), setKey), questionKey);

/** An essay counts as the answer to each question of its set. */
export const withEssay = (set: TakenSet, studentAnswer: Maybe<Essay>): TakenSet => ({
  ...set,
  studentAnswer,
  questions: set.questions.map((question) => ({ ...question, studentAnswer })),
});

/** The stored essay with the changes that are not sent yet. These may only concern the text. */
const essayWith = (unsent: unknown, stored: Maybe<WritingAnswer>): Maybe<Essay> =>
  unsent ? { file: null, text: null, ...stored?.studentAnswer, ...(unsent as Partial<Essay>) } : stored?.studentAnswer;

const withAnswers = (set: TakenSet, unsentOf: (question: PlacementTestQuestion) => unknown): TakenSet => ({
  ...set,
  questions: set.questions.map((question) => ({
    ...question,
    studentAnswer: unsentOf(question) ?? question.studentAnswer,
  })),
});

export const running = {
  /**
   * Reads the running part with all its answers. If no part is running, the result tells where the applicant goes on:
   * see `wayOf`.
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
    const tests = await this.readTests(marker);
    if (!isCurrent()) return way;
    this.tests = tests;
    this.handingIn = null;
    this.part = { studentKey, marker, minutes: minutesOf(testing.testingOption, hasSubjects(marker)) };
    return way;
  },

  /** For who returns to the page: they may have gone on with the test on another device. */
  async refreshAnswers(this: TestRunStore) {
    const { part } = this;
    if (!part || this.handingIn) return;
    const tests = await this.readTests(part.marker);
    if (part !== this.part || this.handingIn) return;
    const changed = this.writings().map(({ key }) => key);
    this.drafts = new Map([...this.drafts].filter(([key]) => changed.includes(key)));
    this.tests = tests;
  },

  async readTests(this: TestRunStore, marker: ActivePlacementTest): Promise<readonly TakenSet[]> {
    const { testingKey } = marker;
    if (!testingKey) return [];
    const { outbox } = this.stores;
    const shown = this.tests;
    // Remembered before the read: an answer that arrives in between is no longer unsent, but may be missing in what was
    // read.
    const before = unsentAnswers(outbox, 'testAnswer');
    const copies = testerSetsRef(testingKey);
    const ofSubject = [['subject.key', '==', subjectOf(marker).key]] as const;
    const sets = await readList(hasSubjects(marker) ? { ...copies, where: ofSubject } : copies);
    const read = await mapStudentTestData(testingKey, orderByAsc(sets, 'created_at'));
    const essays = await Promise.all(
      read.map((set) => (isWriting(set) ? readDocument(writingAnswerRef(testingKey, set.key)) : null)),
    );
    // An answer that was given and has arrived in between may be missing too.
    if (this.part && shown !== this.tests) return this.readTests(marker);
    const unsent = new Map(
      [...before, ...unsentAnswers(outbox, 'testAnswer')].map(({ place, what }) => [place, what.answer]),
    );
    return read.map((set, index) =>
      isWriting(set)
        ? withEssay(set, essayWith(unsent.get(writingAnswerRef(testingKey, set.key).$ref), essays[index]))
        : withAnswers(set, ({ key }) => unsent.get(questionRef(testingKey, set.key, key).$ref)),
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
    // The latest answer, since a second quick choice may come before the first is drawn.
    const question = this.setOf(set.key)?.questions.find((own) => own.key === key);
    if (!part || !question) return;
    const answer = answerAfter(set, question, chosen, fieldKey);
    const place = questionRef(part.marker.testingKey, set.key, key);
    this.changeSet(set.key, (own) => ({
      ...own,
      questions: own.questions.map((other) => (other.key === key ? { ...other, studentAnswer: answer } : other)),
    }));
    void giveAnswer(this.stores.outbox, 'testAnswer', { question: place, answer, answeredAt: schoolTime() });
  },

  setOf(this: TestRunStore, key: string): TakenSet | undefined {
    return this.tests.find((set) => set.key === key);
  },

  changeSet(this: TestRunStore, key: string, change: (set: TakenSet) => TakenSet) {
    this.tests = this.tests.map((set) => (set.key === key ? change(set) : set));
  },
};
