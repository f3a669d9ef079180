import { logFailure } from '@/foundation/log';
import type { ClassMaterial, ExerciseAnswer, LessonExerciseResult } from '@/foundation/records';
import { classScheduleRef, studentWorkRef } from '@/foundation/refs/classRefs';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { same } from '../actions';
import { tryToWrite } from '../tryToWrite';
import type { StudentStore } from './StudentStore';

/** Results stand in the class and, the same, with the student. */
const resultIn = (place: DocumentRef<unknown>, key: string) =>
  documentIn(collectionIn<LessonExerciseResult>(place, 'lesson_exercises'), key);

const classOf = ({ selectedClass }: StudentStore) => classScheduleRef(selectedClass.term?.key, selectedClass.key);
const sameLesson = (store: StudentStore) =>
  same(
    () => store.uid,
    () => store.selectedTopic?.key,
  );

export const lessonExercises = {
  /** Scores the questions of a lesson by all answers so far, and keeps the result. Tells whether that worked. */
  async exerciseTest(
    this: StudentStore,
    material: ClassMaterial,
    answers: readonly ExerciseAnswer[],
  ): Promise<boolean> {
    const { uid } = this;
    if (!uid) return false;
    const isSameLesson = sameLesson(this);
    const total = material.lesson?.questions?.length || 1;
    const correct = answers.filter((answer) => answer.correct).length;
    this.exerciseScore = (correct * (material.point ?? 0)) / total;
    const result: LessonExerciseResult = {
      key: `${uid}_${material.key}`,
      studentKey: uid,
      endDate: new Date(),
      subActivityKey: answers.map(({ key }) => key),
      subActivityRef: answers,
      totalCorrect: this.exerciseScore,
      totalCompleted: (answers.length / total) * 100,
    };
    const isKept = await tryToWrite(
      'exercise',
      { set: resultIn(studentWorkRef(uid, this.selectedClass.key), result.key), fields: result },
      { set: resultIn(classOf(this), result.key), fields: result },
    );
    if (isKept && isSameLesson()) await this.exerciseAnswerCompleted(material.key);
    return isKept;
  },

  async exerciseAnswerCompleted(this: StudentStore, materialKey: string) {
    const isSameLesson = sameLesson(this);
    const found = await cloud
      .get(resultIn(classOf(this), `${this.uid}_${materialKey}`))
      .catch((error) => logFailure('exercise', error));
    if (!isSameLesson()) return;
    this.exerciseAnswer = found?.fields ?? null;
    if (found) this.exerciseScore = found.fields?.totalCorrect ?? 0;
  },
};
