import type { GradeComment, Maybe, SelectedGradeSheet } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { collectionIn } from '@/platform/cloud/values';
import { gradeRecords, sheetRef } from './gradeRecords';
import { readList } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

export const grades = {
  ...gradeRecords,

  onSelectedGradeSheet(this: StudentStore, selection: SelectedGradeSheet, navigation: Navigation) {
    this.selectedGradeSheet = selection;
    // These are still the subjects of the former sheet.
    this.subjectStudentGrades = [];
    navigation.navigate('CHECK_GRADE');
  },

  /** The teacher's comment on this subject. */
  async getStudentGradeComment(
    gradeSheetKey: string,
    subjectKey: Maybe<string>,
    studentKey: string,
    done: (comment: GradeComment | null) => void,
  ) {
    const comments = collectionIn<GradeComment>(sheetRef(gradeSheetKey), 'grading_criteria_student_comments');
    const found = await readList({ ...comments, where: [['student.key', '==', studentKey]] });
    done(found.find(({ schedule_subject }) => schedule_subject?.subject?.key === subjectKey) ?? null);
  },
};
