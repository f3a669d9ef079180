import { filled } from '@/foundation/commonUtils';
import type {
  ClassStudent,
  ClassworkAssignment,
  ClassworkGrading,
  Maybe,
  StudentClasswork,
} from '@/foundation/records';
import { classStudentsRef, studentClassworkRef } from '@/foundation/refs/classRefs';
import { levelRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { readDocument, readFirst } from '../base/reads';
import type { StudentStore } from './StudentStore';

/** The student's copy of a work, with the answers. */
export const copyOf = (studentKey: Maybe<string>, { classKey, key }: Pick<ClassworkAssignment, 'classKey' | 'key'>) =>
  documentIn(studentClassworkRef(studentKey, classKey), key);

/** The students among whom the teacher grades a work. Classes with a course book are graded by batch. */
async function gradedRowsRef(store: StudentStore, work: ClassworkAssignment): Promise<Query<ClassStudent>> {
  if (!store.selectedClass.key && !store.schedules.length) await store.fetchStudentSchedules(null);
  const schedule = store.selectedClass.key
    ? store.selectedClass
    : store.schedules.find(({ key }) => key === work.classKey);
  return schedule?.schedule_subject?.book
    ? collectionIn(documentIn(levelRef(), schedule.batchKey), 'students')
    : classStudentsRef(work.termKey, schedule?.key);
}

export const classworkExams = {
  /**
   * Reads what was handed in for a work, with its grade. For a parent it is the selected child's. Without a submission,
   * `done` gets the teacher's grading instead.
   */
  async fetchStudentExamGrade(
    this: StudentStore,
    work: ClassworkAssignment,
    done: (submission: StudentClasswork | null, grade: number | ClassworkGrading | null) => void,
  ): Promise<void> {
    const studentKey = this.stores.parent.childAccount?.key ?? this.uid;
    const submission = await readDocument(copyOf(studentKey, work));
    if (submission) return done(submission, submission.grade || null);
    const rows = await gradedRowsRef(this, work);
    const row = await readFirst({ ...rows, where: [['student.key', '==', studentKey]] });
    done(null, filled(row?.fields.grading).find(({ key }) => key === work.key) ?? null);
  },

  /**
   * Watches the marker of the running work, and opens the result when it is gone. The work may have been handed in on
   * another device.
   */
  fetchStudentExamGradeSnapshot(this: StudentStore, classworkKey: Maybe<string>, navigation: Navigation) {
    this.unsubscribeFetchStudentExamGradeSnapshot = this.watchers.hold('running exam', () =>
      cloud.watch(documentIn(studentProfileRef(), this.uid), ({ fields, fromCache }) => {
        // The device's copy may be from before the start.
        if (fromCache || (fields?.classwork && fields.classwork.classworkKey === classworkKey)) return;
        this.stores.exam.forgetOpening();
        navigation.replaceFrom(
          ['EXAM_HOMEWORK', 'EXAM_HOMEWORK_NEW', 'EXAM_HOMEWORK_STACK'],
          'EXAM_HOMEWORK_TEST_RESULT',
        );
      }),
    );
  },
};
