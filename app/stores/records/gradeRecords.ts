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
    /** The admission that was chosen under "Programs". */
    readonly admission: Maybe<string>;
    /** The admission that the student's profile names. */
    readonly ownAdmission: Maybe<string>;
  };
}

/** Names the student and the programme whose records are shown. Pages pass it to `useLoad`. */
export const recordsOf = ({ gradeKeys }: Pick<GradeOwner, 'gradeKeys'>) => Object.values(gradeKeys).join(' ');

const coursesRef = (student: Maybe<string>, admission: Maybe<string>): Query<TranscriptCourse> =>
  collectionIn(documentIn(admissionRef(student), admission), 'courses');

export const sheetRef = (sheetKey: string) => documentIn(gradeSheetMovementRef(), sheetKey);

/** The school's records of a student's grades, for the student and for a parent. */
export const gradeRecords = {
  /** A list with one sheet for each month. At ORVA it may be that of another batch, if the student's own has none. */
  fetchGradeSheet(this: GradeOwner) {
    return loading(this, 'loadingFetchGradeSheet', async (isCurrent) => {
      const { term, batch } = this.gradeKeys;
      const ofTerm = ['termKey', '==', term ?? ''] as const;
      const ofBatch = ['batchKey', '==', batch ?? ''] as const;
      const sheets = await readList({
        ...gradeSheetMovementRef(),
        where: isOrva ? [ofTerm] : [ofTerm, ofBatch],
      });
      const own = sheets.filter(({ batchKey }) => batchKey === batch);
      if (isCurrent()) this.gradeSheets = groupBy([...own, ...sheets], 'monthKey', 'monthKey');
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

  /** The grades of all courses in the month of a sheet. Each class has a sheet of its own for the month. */
  fetchAllSubjectStudentGrade(this: GradeOwner, { monthKey, gradeSheetType }: GradeSheet) {
    return loading(this, 'loadingFetchAllSubjectStudentGrade', async (isCurrent) => {
      const { student, admission } = this.gradeKeys;
      const ofMonth = ['gradeSheet.monthKey', '==', monthKey] as const;
      const courses = await readList({ ...coursesRef(student, admission), where: [ofMonth] });
      if (!isCurrent()) return;
      this.subjectStudentGrades = courses.filter(
        ({ gradeSheet }) => gradeSheet?.gradeSheetType?.key === gradeSheetType?.key,
      );
    }).catch(tellFailure);
  },

  fetchGradeTranscript(this: GradeOwner) {
    return loading(this, 'loadingFetchGradeTranscript', async (isCurrent) => {
      const { student, ownAdmission } = this.gradeKeys;
      const courses = await readList({ ...coursesRef(student, ownAdmission), orderBy: [['page_key', 'desc']] });
      if (isCurrent()) this.allGradeByTranscript = byMonth(courses);
    }).catch(tellFailure);
  },
};

const byMonth = (courses: readonly TranscriptCourse[]): readonly TranscriptSection[] =>
  groupByData(courses, 'gradeSheet.monthKey')
    .map(({ data }) => ({ monthKey: data[0]?.gradeSheet?.monthKey ?? 0, data }))
    .sort((a, b) => a.monthKey - b.monthKey);
