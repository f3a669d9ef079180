// No page uses this. It is for lecturers who enter grades.
import { makeAutoObservable } from 'mobx';
import { orderByAsc, orderByDesc, pageKey, schoolDayKey } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type {
  ClassSchedule,
  ClassStudent,
  GradeSheet,
  GradeSheetStudent,
  Maybe,
  ScheduleSubject,
} from '@/foundation/records';
import { classScheduleRef } from '@/foundation/refs/classRefs';
import { createId, gradeSheetMovementRef, teacherProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { alert } from '@/platform/alerts';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, once, Watchers } from '../base/actions';
import { failureText } from '../base/failureText';
import { busyUntilKnown, type Watched, watchList } from '../base/reads';
import { readStudents } from '../openClass/classStudents';
import { tellFailure } from '../base/tellFailure';

/** What a lecturer enters for a new grade sheet. */
export interface NewGradeSheet extends Omit<GradeSheet, 'key'> {
  readonly lectureId: string;
  readonly termKey: string;
  readonly scheduleKey: string;
  readonly academicGrade?: unknown;
  readonly contentKey?: Maybe<string>;
  readonly multiplier?: Maybe<number>;
  readonly addOn?: number;
}

interface GradedStudent extends ClassStudent {
  readonly admissionKey?: Maybe<string>;
  readonly page_key?: number;
  /** The student's result on the selected sheet, if there is one. */
  readonly gradeSheetRef?: DocumentRef<GradeSheetStudent>;
}

const sheetsOf = (termKey: string, classKey: string) =>
  collectionIn<GradeSheet>(classScheduleRef(termKey, classKey), 'grade_sheets');
const resultsOf = (termKey: string, classKey: string) =>
  collectionIn<GradeSheetStudent>(classScheduleRef(termKey, classKey), 'grade_sheet_students');

const madeBy = (lecturerKey: string) => {
  const now = schoolTime();
  return {
    created_at: now,
    created_by: lecturerKey,
    created_byRef: documentIn(teacherProfileRef(), lecturerKey),
    date_key: schoolDayKey(now),
    page_key: pageKey(now),
  };
};

/**
 * Grade sheets that lecturers write. Each sheet and each result is stored below its class, and once more where families
 * read it.
 */
export class GradeStore {
  loadingAddGradeSheet = false;
  loadingAddGradeSheetPoint = false;
  fetchingGradeSheet = false;
  /** Of one class, the latest first. */
  gradeSheets: readonly GradeSheet[] = [];
  selectedGradeSheet: GradeSheet | null = null;
  loadingFetchStudentGradeSheet = false;
  studentGradeSheets: readonly GradedStudent[] = [];
  /** The student whose points are entered next. */
  selectedStudentProfileGrade: GradedStudent | null = null;

  readonly watchers = new Watchers();

  constructor() {
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  onSelectedGradeSet(student: GradedStudent) {
    this.selectedStudentProfileGrade = student;
  }

  async fetchStudentGradeSheet(termKey: string, classKey: string, schedule: Maybe<ClassSchedule>) {
    if (!schedule) return alert('Invalid Course', 'Please check support for more information.');
    this.studentGradeSheets = [];
    await loading(this, 'loadingFetchStudentGradeSheet', async (isCurrent) => {
      const found = await readStudents<GradedStudent>(schedule.batch?.key);
      if (!isCurrent()) return;
      const results = resultsOf(termKey, classKey);
      this.studentGradeSheets = orderByAsc(found, 'page_key').map((row) => ({
        ...row,
        gradeSheetRef: documentIn(results, `${row.student.key}_${this.selectedGradeSheet?.key}`),
      }));
    }).catch(tellFailure);
  }

  fetchGradeSheet(termKey: string, classKey: string): Watched {
    this.gradeSheets = [];
    const list = watchList(this.watchers, 'sheets', sheetsOf(termKey, classKey), (sheets) => {
      this.gradeSheets = orderByDesc(sheets, 'created_at');
    });
    return busyUntilKnown(this, 'fetchingGradeSheet', list);
  }

  /** Lecturers have no page for a single sheet, so nothing opens. */
  onSelectedGradeSheet(sheet: GradeSheet) {
    this.selectedGradeSheet = sheet;
  }

  /** A class has one sheet of a kind for each month. */
  async addGradeSheet(form: NewGradeSheet, done: (isDone: boolean) => void) {
    await once(this, 'loadingAddGradeSheet', async () => {
      const { lectureId, monthKey, gradeSheetType, termKey, scheduleKey } = form;
      const sheets = sheetsOf(termKey, scheduleKey);
      const sameKind = [
        ['monthKey', '==', monthKey],
        ['gradeSheetType.key', '==', gradeSheetType?.key ?? 0],
      ] as const;
      try {
        // The device may not know a sheet that another one has added.
        const { documents } = await cloud.find({ ...sheets, where: sameKind }, 'server');
        if (documents.length) {
          alert('Create Grade Sheet', 'You have already created grade sheet for this month already.');
          return done(false);
        }
        const sheet = {
          key: createId(),
          ...madeBy(lectureId),
          month: form.month,
          year: form.year,
          name: form.name,
          termKey,
          scheduleKey,
          percentage: null,
          score: form.score ?? 0,
          order: form.order ?? 0,
          parentKey: null,
          isDelete: false,
          schedule_subject: form.schedule_subject,
          academicGrade: form.academicGrade,
          isPublic: false,
          gradingCriteria: null,
          contentKey: form.contentKey,
          multiplier: form.multiplier,
          monthKey,
          gradeSheetType,
          addOn: form.addOn ?? 0,
          batchKey: form.batchKey,
        };
        await cloud.send(
          { set: documentIn(gradeSheetMovementRef(), sheet.key), fields: sheet, merge: true },
          { set: documentIn(sheets, sheet.key), fields: sheet, merge: true },
        );
        done(true);
      } catch (error) {
        logFailure('grade sheet', error);
        alert('Error', failureText(error));
        done(false);
      }
    });
  }

  /** Stores the points of the selected student on the selected sheet, in place of earlier ones. */
  async addGradeSheetPoint(
    lecturerKey: string,
    point: number,
    scheduleKey: string,
    subjectKey: Maybe<string>,
    batchKey: Maybe<string>,
    termKey: string,
    scheduleSubjectKey: ScheduleSubject['key'],
  ) {
    const { selectedGradeSheet: sheet, selectedStudentProfileGrade: row } = this;
    if (!sheet || !row || this.loadingAddGradeSheetPoint) return;
    if (point > (sheet.score ?? 0)) {
      return alert('Set Score', 'The score of student should not be larger than the maximum score.');
    }
    await once(this, 'loadingAddGradeSheetPoint', async (isCurrent) => {
      const key = `${row.student.key}_${sheet.key}`;
      const result = {
        key,
        ...madeBy(lecturerKey),
        gradeSheet: sheet,
        result: point,
        point,
        enrollmentKey: row.key,
        admissionKey: row.admissionKey,
        studentKey: row.student.key,
        termKey,
        scheduleKey,
        gradeSheetKey: sheet.key,
        batchKey,
        scheduleSubjectKey,
        subjectKey,
      };
      const forFamilies = collectionIn(documentIn(gradeSheetMovementRef(), sheet.key), 'grade_sheet_students');
      await cloud
        .send(
          { set: documentIn(resultsOf(termKey, scheduleKey), key), fields: result, merge: true },
          {
            set: documentIn(forFamilies, key),
            fields: { ...result, docKey: `${sheet.monthKey}_${key}` },
            merge: true,
          },
        )
        .catch((error) => {
          logFailure('grade', error);
          alert('Error', failureText(error));
        });
      if (isCurrent()) this.selectedStudentProfileGrade = null;
    });
  }
}
