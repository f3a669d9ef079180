import { gradeSheetKind } from '@/foundation/appHelpers';
import { groupByData, orderByAsc, orderByDesc, pushToArray } from '@/foundation/commonUtils';
import type {
  DateKey,
  GradeSheet,
  GradeSheetStudent,
  Maybe,
  TranscriptCourse,
  TranscriptSection,
} from '@/foundation/records';
import { classScheduleRef } from '@/foundation/refs/classRefs';
import { admissionRef, gradeSheetMovementRef } from '@/foundation/refs/cloudRefs';
import { isOrva } from '@/foundation/schoolFlavours';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import type { FollowedStudent } from './followedStudent';
import { readDocument, readList, readLists } from '../base/reads';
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

/** The records of a month, whose number an import may have stored as a text. */
const readMonth = <Row extends object>(records: Query<Row>, field: string, month: DateKey) =>
  readLists([Number(month), String(month)].map((stored) => ({ ...records, where: [[field, '==', stored]] })));

export const sheetRef = (sheetKey: string) => documentIn(gradeSheetMovementRef(), sheetKey);

type Sheet = Pick<GradeSheet, 'monthKey' | 'gradeSheetType'>;

/** A month may have sheets of several kinds, such as those of the month and those of a semester. */
const monthAndKind = (sheet: Maybe<Sheet>) => `${sheet?.monthKey ?? 0} ${gradeSheetKind(sheet?.gradeSheetType).key}`;

/** The months in their order, and in each one its kinds. */
function byMonthAndKind<Row>(rows: readonly Row[], sheetOf: (row: Row) => Maybe<Sheet>): readonly (readonly Row[])[] {
  const placed = rows.map((row) => ({ row, place: monthAndKind(sheetOf(row)) }));
  return orderByAsc(groupByData(placed, 'place'), 'place').map(({ data }) => data.map(({ row }) => row));
}

/** The school's records of a student's grades, for the student and for a parent. */
export const gradeRecords = {
  /**
   * A list with one sheet for each kind in each month. At ORVA it may be that of another batch, if the student has a
   * grade on it, or if their own batch has none in that month.
   */
  fetchGradeSheet(this: GradeOwner) {
    return loading(this, 'loadingFetchGradeSheet', async (isCurrent) => {
      const { student, admission, term, batch } = this.gradeKeys;
      const ofTerm = ['termKey', '==', term ?? ''] as const;
      const ofBatch = ['batchKey', '==', batch ?? ''] as const;
      const [sheets, courses] = await Promise.all([
        readList({ ...gradeSheetMovementRef(), where: isOrva ? [ofTerm] : [ofTerm, ofBatch] }),
        // `readList` would hide all months from a student who has no grade yet and no connection.
        isOrva ? cloud.find(coursesRef(student, admission)).then(pushToArray) : [],
      ]);
      const graded = new Set(courses.map(({ gradeSheet }) => gradeSheet?.key));
      const own = sheets.filter(({ key, batchKey }) => batchKey === batch || graded.has(key));
      const months = new Set(own.map(({ monthKey }) => String(monthKey)));
      const others = sheets.filter(({ monthKey }) => !months.has(String(monthKey)));
      if (isCurrent())
        this.gradeSheets = byMonthAndKind([...own, ...others], (sheet) => sheet).flatMap((group) => group.slice(0, 1));
    });
  },

  async getGradeSheetStudent(
    this: GradeOwner,
    classKey: string,
    monthKey: number,
    done: (sheet: GradeSheet | null) => unknown,
    gradeSheetType?: GradeSheet['gradeSheetType'],
  ) {
    const sheets = collectionIn<GradeSheet>(classScheduleRef(this.gradeKeys.term, classKey), 'grade_sheets');
    const ofMonth = await readMonth(sheets, 'monthKey', monthKey);
    const wanted = monthAndKind({ monthKey, gradeSheetType });
    await done(ofMonth.find((sheet) => !gradeSheetType || monthAndKind(sheet) === wanted) ?? null);
  },

  getMonthlyGradeSubject(
    this: GradeOwner,
    classKey: string,
    monthKey: number,
    done: (grade: GradeSheetStudent | null) => void,
    gradeSheetType?: GradeSheet['gradeSheetType'],
  ) {
    const { student } = this.gradeKeys;
    const read = async (sheet: GradeSheet | null) => {
      if (!sheet) return done(null);
      const results = collectionIn<GradeSheetStudent>(sheetRef(sheet.key), 'grade_sheet_students');
      done(await readDocument(documentIn(results, `${student}_${sheet.key}`)));
    };
    return gradeRecords.getGradeSheetStudent.call(this, classKey, monthKey, read, gradeSheetType);
  },

  /** The grades of all courses in the month of a sheet and of its kind. Each class has such a sheet of its own. */
  fetchAllSubjectStudentGrade(this: GradeOwner, sheet: GradeSheet) {
    return loading(this, 'loadingFetchAllSubjectStudentGrade', async (isCurrent) => {
      const { student, admission } = this.gradeKeys;
      const courses = await readMonth(coursesRef(student, admission), 'gradeSheet.monthKey', sheet.monthKey);
      if (!isCurrent()) return;
      this.subjectStudentGrades = courses.filter(({ gradeSheet }) => monthAndKind(gradeSheet) === monthAndKind(sheet));
    }).catch(tellFailure);
  },

  fetchGradeTranscript(this: GradeOwner) {
    return loading(this, 'loadingFetchGradeTranscript', async (isCurrent) => {
      const { student, ownAdmission } = this.gradeKeys;
      const courses = orderByDesc(await readList(coursesRef(student, ownAdmission)), 'page_key');
      if (isCurrent()) this.allGradeByTranscript = sectionsOf(courses);
    }).catch(tellFailure);
  },
};

const sectionsOf = (courses: readonly TranscriptCourse[]): readonly TranscriptSection[] =>
  byMonthAndKind(courses, ({ gradeSheet }) => gradeSheet).map((data) => ({
    monthKey: data[0]?.gradeSheet?.monthKey ?? 0,
    data,
  }));
