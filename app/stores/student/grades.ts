import { groupBy, groupByData } from '@/foundation/commonUtils';
import type {
  GradeComment,
  GradeSheet,
  GradeSheetStudent,
  Maybe,
  TranscriptCourse,
  TranscriptSection,
} from '@/foundation/records';
import { classScheduleRef } from '@/foundation/refs/classRefs';
import { admissionRef, gradeSheetMovementRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { isOrva } from '@/foundation/schoolFlavours';
import type { Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../actions';
import { readDocument, readList } from '../reads';
import { tellFailure } from '../tellFailure';
import type { StudentStore } from './StudentStore';

/** The courses of the programme that the student looks at. */
function coursesRef({ account }: StudentStore): Query<TranscriptCourse> {
  return collectionIn(documentIn(admissionRef(account.key), account.program_academic?.admissionKey), 'courses');
}

const sheetRef = (sheetKey: string) => documentIn(gradeSheetMovementRef(), sheetKey);

export const grades = {
  /** One sheet stands for each month. */
  fetchGradeSheet(this: StudentStore) {
    return loading(this, 'loadingFetchGradeSheet', async (isCurrent) => {
      const ofTerm = ['termKey', '==', this.term?.key ?? ''] as const;
      const ofBatch = ['batchKey', '==', this.studentBatch?.key ?? ''] as const;
      const sheets = await readList({
        ...gradeSheetMovementRef(),
        where: isOrva ? [ofTerm] : [ofTerm, ofBatch],
      });
      if (isCurrent() && sheets.length) this.gradeSheets = groupBy(sheets, 'monthKey', 'monthKey');
    });
  },

  onSelectedGradeSheet(this: StudentStore, selection: GradeSheet, navigation: Navigation) {
    this.selectedGradeSheet = selection;
    navigation.navigate('CHECK_GRADE');
  },

  async getGradeSheetStudent(
    this: StudentStore,
    classKey: string,
    monthKey: number,
    done: (sheet: GradeSheet | null) => unknown,
  ) {
    const sheets = collectionIn<GradeSheet>(classScheduleRef(this.term?.key, classKey), 'grade_sheets');
    const [sheet = null] = await readList({ ...sheets, where: [['monthKey', '==', monthKey]] });
    await done(sheet);
  },

  getMonthlyGradeSubject(
    this: StudentStore,
    classKey: string,
    monthKey: number,
    done: (grade: GradeSheetStudent | null) => void,
  ) {
    const studentKey = this.account.key;
    return this.getGradeSheetStudent(classKey, monthKey, async (sheet) => {
      if (!sheet) return done(null);
      const results = collectionIn<GradeSheetStudent>(sheetRef(sheet.key), 'grade_sheet_students');
      done(await readDocument(documentIn(results, `${studentKey}_${sheet.key}`)));
    });
  },

  fetchAllSubjectStudentGrade(this: StudentStore, gradeSheetKey: string) {
    return loading(this, 'loadingFetchAllSubjectStudentGrade', async (isCurrent) => {
      const courses = await readList({ ...coursesRef(this), where: [['gradeSheetKey', '==', gradeSheetKey]] });
      if (isCurrent()) this.subjectStudentGrades = courses;
    }).catch(tellFailure);
  },

  fetchGradeTranscript(this: StudentStore) {
    return loading(this, 'loadingFetchGradeTranscript', async (isCurrent) => {
      const courses = await readList({ ...coursesRef(this), orderBy: [['page_key', 'desc']] });
      if (isCurrent()) this.allGradeByTranscript = byMonth(courses);
    }).catch(tellFailure);
  },

  /** What the teacher wrote about this subject. */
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

const byMonth = (courses: readonly TranscriptCourse[]): readonly TranscriptSection[] =>
  groupByData(courses, 'gradeSheet.monthKey')
    .map(({ data }) => ({ monthKey: data[0]?.gradeSheet?.monthKey ?? 0, data }))
    .sort((a, b) => a.monthKey - b.monthKey);
