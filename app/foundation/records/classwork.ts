import type { PickedFile } from '@/platform/pickers/types';
import type { AnyRef, DateKey, Keyed, Maybe, StatusRecord, StoredFile } from './common';
import type { ExamQuestion, ExamSection } from './exams';
import type { CourseLesson, LessonChapter } from './lessons';

/** A work or exam of a lecturer's course. */
export interface CourseClasswork extends Keyed {
  readonly title?: Maybe<string>;
  readonly name?: Maybe<string>;
  readonly instruction?: Maybe<string>;
  readonly order?: number;
  readonly point?: Maybe<number>;
  readonly type?: Maybe<StatusRecord>;
  readonly lessonType?: Maybe<StatusRecord>;
  readonly examType?: Maybe<StatusRecord & { readonly enname?: string }>;
  /** 1 plain, 2 with formulas */
  readonly writeOption?: Maybe<StatusRecord & { readonly enname?: string }>;
  /** Minutes */
  readonly duration?: Maybe<number>;
  readonly exams?: readonly ExamSection[];
  readonly questions?: readonly ExamQuestion[];
  readonly files?: readonly Maybe<StoredFile>[];
  readonly downloadUrl?: Maybe<string>;
  readonly fileName?: Maybe<string>;
}

/** What a lecturer can assign to a class: a chapter's lessons, classwork and materials. */
export type CourseItem = LessonChapter | CourseLesson | CourseClasswork;

/**
 * A work assigned to a class, `academic_year/{term}/schedules/{class}/classwork/{key}`. Works for one student hold a copy
 * of the lecturer's own in `classworkData`, those for a group hold its fields themselves.
 */
export interface ClassworkAssignment extends Keyed, Omit<CourseClasswork, 'key'> {
  readonly assignmentKey?: string;
  readonly classKey: string;
  readonly termKey: string;
  readonly batchKey?: Maybe<string>;
  readonly isGroup: boolean;
  readonly page_key: DateKey;
  readonly note?: Maybe<string>;
  readonly remark?: Maybe<string>;
  readonly expire_date?: Maybe<Date>;
  readonly expire_date_key?: Maybe<DateKey>;
  readonly due_date?: Maybe<Date>;
  readonly created_at?: Date;
  readonly created_by?: string;
  readonly classworkData?: Maybe<CourseClasswork>;
  readonly assignmentData?: Maybe<CourseClasswork>;
  readonly classworkKey?: string;
}

export interface AttachedFile extends StoredFile {
  /** The name under which it is stored; `name` is the one that it had on the device. */
  readonly filename: string;
  readonly key: string;
}

/** A file of a student's work: one that was handed in before, or one that was just picked. */
export type WorkFile = AttachedFile | PickedFile;

/** The changes to a student's work that are not handed in yet. */
export interface WorkDraft {
  readonly picked: readonly PickedFile[];
  /** Keys of files that were handed in before and will be taken out. */
  readonly removed: readonly string[];
  /** Missing as long as the note is unchanged. `before` is the one that was shown. */
  readonly note?: { readonly now: string; readonly before: readonly string[] };
}

/** What a student handed in. */
export interface Submission extends Keyed {
  readonly classMaterialRef: AnyRef;
  readonly studentKey: string;
  readonly attachFile: readonly AttachedFile[];
  readonly classKey: string;
  readonly scheduleKey: string;
  readonly termKey: string;
  readonly note: string;
  readonly status: StatusRecord;
  readonly create_date: Date;
  readonly page_key: DateKey;
  readonly point: Maybe<number>;
  readonly created_byRef: AnyRef;
  readonly classworkKey: Maybe<string>;
  readonly assignmentKey: string;
  readonly lessonType: unknown;
  readonly grade?: Maybe<number>;
  readonly gradeDate?: Maybe<Date>;
  readonly remark?: Maybe<string>;
}

/** A student's copy of a work: the assignment, with the fields of the submission in place of its own. */
export type StudentClasswork = Omit<ClassworkAssignment, keyof Submission> & Submission;

/** `academic_year/{term}/schedules/{class}/groups/{key}` */
export interface ClassGroup extends Keyed {
  readonly name?: string;
  readonly studentsKey: readonly string[];
  readonly studentsRef?: readonly (Partial<Keyed> & { readonly student?: Maybe<Keyed> })[];
}
