import { groupBy, groupByData } from '@/foundation/commonUtils';
import type { GradeSheet, GradeSheetStudent, Maybe, TranscriptCourse, TranscriptSection } from '@/foundation/records';
import { classScheduleRef } from '@/foundation/refs/classRefs';
import { admissionRef, gradeSheetMovementRef } from '@/foundation/refs/cloudRefs';
import { isOrva } from '@/foundation/schoolFlavours';
import type { Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import type { FollowedStudent } from './followedStudent';
import { readDocument, readList } from '../base/reads';
import { tellFailure } from '../base/tellFailure';

/** A store that shows one student's grades, with the keys under which they are stored. */
export interface GradeOwner extends FollowedStudent {
  readonly gradeKeys: {
    readonly student: Maybe<string>;
    readonly term: Maybe<string>;
    readonly batch: Maybe<string>;
    readonly admission: Maybe<string>;
  };
}

/** The courses of the student's programme. */
function coursesRef({ gradeKeys }: GradeOwner): Query<TranscriptCourse> {
  return collectionIn(documentIn(admissionRef(gradeKeys.student), gradeKeys.admission), 'courses');
}

export const sheetRef = (sheetKey: string) => documentIn(gradeSheetMovementRef(), sheetKey);

/** The school's records of a student's grades, for the student and for a parent. */
export const gradeRecords = {
  /** A list with one sheet for each month. */
  fetchGradeSheet(this: GradeOwner) {
    return loading(this, 'loadingFetchGradeSheet', async (isCurrent) => {
      const ofTerm = ['termKey', '==', this.gradeKeys.term ?? ''] as const;
      const ofBatch = ['batchKey', '==', this.gradeKeys.batch ?? ''] as const;
      const sheets = await readList({
        ...gradeSheetMovementRef(),
        where: isOrva ? [ofTerm] : [ofTerm, ofBatch],
      });
      if (isCurrent()) this.gradeSheets = groupBy(sheets, 'monthKey', 'monthKey');
    });
  },

  async getGradeSheetStudent(
    this: GradeOwner,
    classKey: string,
    monthKey: number,
    done: (sheet: GradeSheet | null) => unknown,
  ) {
    const sheets = collectionIn<GradeSheet>(classScheduleRef(this.gradeKeys.term, classKey), 'grade_sheets');
    const [sheet = null] = await readList({ ...sheets, where: [['monthKey', '==', monthKey]] });
    await done(sheet);
  },

  getMonthlyGradeSubject(
    this: GradeOwner,
    classKey: string,
    monthKey: number,
    done: (grade: GradeSheetStudent | null) => void,
  ) {
    const { student } = this.gradeKeys;
    return gradeRecords.getGradeSheetStudent.call(this, classKey, monthKey, async (sheet) => {
      if (!sheet) return done(null);
      const results = collectionIn<GradeSheetStudent>(sheetRef(sheet.key), 'grade_sheet_students');
      done(await readDocument(documentIn(results, `${student}_${sheet.key}`)));
    });
  },

  fetchAllSubjectStudentGrade(this: GradeOwner, gradeSheetKey: string) {
    return loading(this, 'loadingFetchAllSubjectStudentGrade', async (isCurrent) => {
      const courses = await readList({ ...coursesRef(this), where: [['gradeSheetKey', '==', gradeSheetKey]] });
      if (isCurrent()) this.subjectStudentGrades = courses;
    }).catch(tellFailure);
  },

  fetchGradeTranscript(this: GradeOwner) {
    return loading(this, 'loadingFetchGradeTranscript', async (isCurrent) => {
      const courses = await readList({ ...coursesRef(this), orderBy: [['page_key', 'desc']] });
      if (isCurrent()) this.allGradeByTranscript = byMonth(courses);
    }).catch(tellFailure);
  },
};

const byMonth = (courses: readonly TranscriptCourse[]): readonly TranscriptSection[] =>
  groupByData(courses, 'gradeSheet.monthKey')
    .map(({ data }) => ({ monthKey: data[0]?.gradeSheet?.monthKey ?? 0, data }))
    .sort((a, b) => a.monthKey - b.monthKey);
