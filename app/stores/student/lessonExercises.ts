import { filled } from '@/foundation/commonUtils';
import type {
  ClassMaterial,
  ExerciseAnswer,
  LessonExerciseResult,
  Maybe,
  Picked,
  SendResult,
} from '@/foundation/records';
import { classScheduleRef, studentWorkRef } from '@/foundation/refs/classRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import type { DocumentRef } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { same } from '../base/actions';
import type { Kind } from '../outbox/kind';
import { readDocument } from '../base/reads';
import type { StudentStore } from './StudentStore';

/** Results are stored twice: below the class and below the student. */
const resultIn = (place: DocumentRef<unknown>, key: string) =>
  documentIn(collectionIn<LessonExerciseResult>(place, 'lesson_exercises'), key);

const classOf = ({ selectedClass }: StudentStore) => classScheduleRef(selectedClass.term?.key, selectedClass.key);
const sameLesson = (store: StudentStore) =>
  same(
    () => store.uid,
    () => store.selectedTopic?.key,
  );

interface Written {
  readonly result: LessonExerciseResult;
  readonly classRef: DocumentRef<unknown>;
  readonly classKey: string;
  readonly materialKey: string;
}

/** The result that counts: that of the latest visit, here or on another device. */
const latestOf = (stored: Maybe<LessonExerciseResult>, own: Maybe<LessonExerciseResult>) =>
  stored && own ? (stored.endDate < own.endDate ? own : stored) : (own ?? stored);

/** All answers that a student has given to the questions of a lesson so far. */
export const lessonAnswers: Kind<Written, Picked, LessonExerciseResult> = {
  name: 'exercise',
  isToldInPage: true,
  refusal: () => [strings('exercise'), strings('answersNotSaved')],
  changes: ({ what: { result, classRef } }) => resultIn(classRef, result.key),
  async writes({ uid, what: { result, classRef, classKey } }, _isFirst, stored) {
    if (latestOf(stored, result) !== result) return [];
    return [
      { set: resultIn(studentWorkRef(uid, classKey), result.key), fields: result },
      { set: resultIn(classRef, result.key), fields: result },
    ];
  },
  async show({ what }, { student }) {
    if (student.selectedTopic?.key === what.materialKey) await student.exerciseAnswerCompleted(what.materialKey);
    return true;
  },
};

export const lessonExercises = {
  /** Scores all answers so far and sends the result. */
  async exerciseTest(
    this: StudentStore,
    material: ClassMaterial,
    given: readonly ExerciseAnswer[],
  ): Promise<SendResult> {
    const { uid, selectedClass, stores } = this;
    if (!uid || !selectedClass.key) return { sent: false, failedFiles: [] };
    const total = filled(material.lesson?.questions).length || 1;
    const correct = given.filter((answer) => answer.correct).length;
    this.exerciseScore = (correct * (material.point ?? 0)) / total;
    const result: LessonExerciseResult = {
      key: `${uid}_${material.key}`,
      studentKey: uid,
      endDate: schoolTime(),
      subActivityKey: given.map(({ key }) => key),
      subActivityRef: given,
      totalCorrect: this.exerciseScore,
      totalCompleted: (given.length / total) * 100,
    };
    const former = stores.outbox.at('lessonAnswers', material.key);
    const what = { result, classRef: classOf(this), classKey: selectedClass.key, materialKey: material.key };
    const sending = stores.outbox.send('lessonAnswers', material.key, { what });
    void stores.outbox.drop(former);
    return sending;
  },

  async exerciseAnswerCompleted(this: StudentStore, materialKey: Maybe<string>) {
    const isSameLesson = sameLesson(this);
    const show = (stored: LessonExerciseResult | null) => {
      const waiting = this.stores.outbox.at('lessonAnswers', materialKey ?? '').at(-1);
      const result = latestOf(stored, waiting?.what.result) ?? null;
      this.exerciseAnswer = result;
      this.exerciseScore = result?.totalCorrect ?? 0;
    };
    // Without a connection, the answers that wait may be all that is known.
    show(this.exerciseAnswer);
    const stored = await readDocument(resultIn(classOf(this), `${this.uid}_${materialKey}`));
    if (isSameLesson()) show(stored);
  },
};
