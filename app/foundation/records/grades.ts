/*
 * Models a student's marks from the single graded sheet up to the transcript of an admission. A
 * `GradeSheet` stands for one thing graded in a month, and `GradeSheetStudent` for one student's
 * mark on it, linked by `gradeSheetKey` or by the sheet held inside. `TranscriptCourse` builds on
 * that mark, and `TranscriptSection` gathers such courses under one month. These are types only,
 * so nothing here checks a stored record, and a reader has to allow for each optional field being
 * absent.
 */
import type { DocumentRef } from '@/platform/cloud/types';
import type { DateKey, Keyed, Maybe, Named } from './common';
import type { AcademicTerm, ScheduleSubject } from './classes';
import type { ProgramAcademic } from './people';

/** A row of `GRADE_SHEET_TYPES`. */
export interface GradeSheetKind {
  /**
   * Number or string, so a strict comparison with 1 misses a stored "1".
   */
  readonly key?: Maybe<number | string>;
  readonly name?: string;
  readonly enName?: string;
}

export interface GradeSheet extends Keyed {
  readonly name?: string;
  readonly termKey?: string;
  readonly batchKey?: string;
  readonly scheduleKey?: string;
  /** A number made of year and month, such as 202603. */
  readonly monthKey: DateKey;
  readonly month?: Maybe<{ readonly key?: number; readonly name?: string; readonly kh?: string }>;
  readonly year?: Maybe<Named>;
  readonly gradeSheetType?: Maybe<GradeSheetKind>;
  readonly schedule_subject?: Maybe<ScheduleSubject>;
  readonly score?: Maybe<number>;
  readonly created_at?: Date;
  readonly order?: number;
  readonly isPublic?: boolean;
}

export interface GradeSheetStudent extends Keyed {
  readonly gradeSheet?: GradeSheet;
  readonly gradeSheetKey?: string;
  readonly studentKey?: string;
  readonly subjectKey?: string;
  readonly result?: Maybe<number>;
  readonly point?: Maybe<number>;
  readonly gradingScale?: Maybe<{ readonly grade?: string }>;
  /**
   * The sheet can carry a subject too, and the types do not force the two to agree.
   */
  readonly schedule_subject?: Maybe<ScheduleSubject>;
}

export interface GradeComment extends Keyed {
  readonly comment?: Maybe<string>;
  readonly student?: Maybe<Keyed>;
  readonly schedule_subject?: Maybe<ScheduleSubject>;
}

/** The grades of one student in one month, `grade_sheet_batches/{kind}_{month}_{batch}_{student}`. */
export interface GradeSheetSummary extends Keyed {
  readonly gradingScale?: Maybe<{ readonly grade?: string }>;
  readonly totalAbsent?: Maybe<number>;
  readonly totalPermission?: Maybe<number>;
}

/** The month that was chosen in the list. */
export interface SelectedGradeSheet {
  readonly gradeSheet: GradeSheet;
  /**
   * Null has to be given explicitly when there is no summary; the field cannot be left out.
   */
  readonly fetchedGrade: GradeSheetSummary | null;
}

/** The grade of one course in a student's transcript. */
export interface TranscriptCourse extends GradeSheetStudent {
  readonly page_key?: DateKey;
}

export interface TranscriptSection {
  readonly monthKey: DateKey;
  readonly data: readonly TranscriptCourse[];
}

/** `academic_student_transcript/{student}/admission/{key}` */
export interface TranscriptAdmission extends Keyed {
  readonly academicYearKey?: string;
  readonly academicYear?: Maybe<AcademicTerm>;
  /**
   * Points to the term as a document that has to be read first, whereas `academicYear` holds its
   * fields directly.
   */
  readonly academicYearRef?: Maybe<DocumentRef<AcademicTerm>>;
  readonly program_academic?: Maybe<ProgramAcademic>;
  readonly trainingGrade?: Maybe<Named & { readonly grade?: Maybe<Named> }>;
  readonly trainingProgram?: Maybe<Named>;
  readonly shift?: Maybe<Named>;
  readonly campus?: Maybe<Named>;
  readonly batchKey?: Maybe<string>;
  /** 0 as long as the administration fee is not paid. */
  readonly adminFeePeriod?: Maybe<number | string>;
}

/** `students/{uid}/batches/{batch}/classwork/{key}` */
export interface BatchClassworkResult extends Keyed {
  /**
   * The inner `grade` is a number here, while `gradingScale.grade` above is a string.
   */
  readonly grade?: Maybe<{ readonly grade?: number; readonly point?: number }>;
  readonly gradeDate?: Maybe<Date>;
  readonly remark?: Maybe<string>;
}
