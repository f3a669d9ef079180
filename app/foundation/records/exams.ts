import type { ContentSegment } from '../questionContent';
import type { AttachedFile } from './classwork';
import type { DateKey, Keyed, Maybe, Named, StatusRecord } from './common';

/**
 * On a student's profile while a timed exam runs: a school exam if it has `examKey`, else one of a class. The same
 * fields hold different things in the two.
 */
export interface ActiveExam {
  readonly startDate?: Maybe<Date>;
  readonly examKey?: string;
  readonly urlExam?: string;
  /** The key of the assigned work; in a school exam that of the subject's schedule. */
  readonly classworkKey?: string;
  /** The key of the class; in a school exam that of the subject. */
  readonly scheduleKey?: string;
  readonly termKey?: string;
  /** Seconds */
  readonly duration?: number;
  readonly endDateTime?: Maybe<Date>;
  readonly exam_date?: Date;
  readonly fromHours?: string;
  readonly toHours?: string;
}

/** An answer to choose from, or a blank of a sentence with its right word. */
export interface ExamOption extends Keyed {
  readonly name?: Maybe<string>;
  readonly isCorrect?: Maybe<boolean>;
  /** Its position in the student's copy, from 0. */
  readonly shuffleArray?: number;
  /** The model answer to one part of a written question. */
  readonly solution?: Maybe<string>;
  /** Replaces the name in classwork with formulas. */
  readonly textOptions?: Maybe<readonly ContentSegment[]>;
  readonly file?: Maybe<AttachedFile>;
  readonly selectedAnswer?: unknown;
  readonly updatedAt?: Date;
}

export interface ExamQuestion extends Keyed {
  readonly question?: Maybe<string>;
  readonly mathType?: Maybe<StatusRecord>;
  readonly point?: Maybe<number>;
  readonly remark?: Maybe<string>;
  readonly files?: Maybe<readonly AttachedFile[]>;
  readonly answers?: readonly ExamOption[];
  /** The right answer: a text, or one of `TRUE_FALSE`. */
  readonly answerText?: Maybe<string | Keyed<boolean>>;
  // Only in classwork with formulas: the question, and the right answer.
  readonly textQuestions?: Maybe<readonly ContentSegment[]>;
  readonly answerOptions?: Maybe<readonly ContentSegment[]>;
  readonly answerFiles?: Maybe<readonly AttachedFile[]>;
  readonly answer?: Maybe<Keyed<boolean>>;
  readonly selectedAnswer?: unknown;
  readonly updatedAt?: Date;
}

/** Questions of one kind, with the text or file that they are about. */
export interface ExamSection extends Keyed {
  /** One of `EXAM_OBJ` */
  readonly examType?: Maybe<StatusRecord>;
  readonly page_key?: DateKey;
  readonly question?: Maybe<string>;
  readonly mathType?: Maybe<StatusRecord>;
  readonly point?: Maybe<number>;
  readonly score?: Maybe<number | string>;
  readonly subTopic?: Maybe<string>;
  readonly files?: Maybe<readonly AttachedFile[]>;
  readonly questions?: readonly ExamQuestion[];
}

/** `exam_categories/{key}`: an exam that the school holds for whole campuses. */
export interface ExamCategory extends Keyed {
  readonly name?: string;
  /** 2 is the exam that is offered now. */
  readonly exam_status?: StatusRecord;
  readonly campusDataKey?: readonly string[];
}

/**
 * `exam_categories/{exam}/subject_exam_schedule/{key}`: the day and time of one subject's exam. Hours are written
 * "07:30 AM".
 */
export interface SubjectExamSchedule extends Keyed {
  readonly subjectKey: string;
  readonly examCategoryKey?: string;
  readonly exam_date: Date;
  readonly fromHours: string;
  readonly toHours: string;
  readonly days?: Readonly<Record<string, boolean>>;
}

/** The schedule, with the times from which and until which the exam can be taken. */
export interface SubjectExamWindow extends SubjectExamSchedule {
  readonly startDateTime: Date;
  readonly endDateTime: Date;
}

/** For one grade: the duration of a subject's exam, and its highest score. */
export interface SubjectScore extends Keyed {
  readonly subject?: ExamSubject;
  readonly grade?: Named;
  /** Minutes */
  readonly duration?: number;
  readonly maxScore?: number;
  readonly max_score?: number;
  readonly academicYear?: Maybe<Keyed>;
}

/**
 * Questions of one kind, of which each student gets a few: `exam_categories/{exam}/subjects/{subject}/exercises/{key}`
 */
export interface ExamExercise extends Keyed {
  readonly examCategoryKey: string;
  readonly examSubjectKey: string;
  readonly exercise?: Omit<ExamSection, 'key'> & {
    /** The number of questions that a student gets. */
    readonly random?: number;
    readonly order?: number;
  };
}

/** The exam paper of one student: `exam_categories/{exam}/students/{student}/subjects/{schedule}` */
export interface SchoolExamPaper extends Keyed {
  readonly subjectExamScheduleKey: string;
  readonly classworkData: Omit<SubjectScore, 'academicYear'> & { readonly exams: readonly ExamSection[] };
  readonly examKey: Maybe<string>;
  readonly admissionKey: Maybe<string>;
  readonly batchKey: Maybe<string>;
  readonly termKey: Maybe<string>;
  readonly studentKey: string;
  readonly classworkKey: string;
  readonly endDateTime: Date;
  readonly create_date: Date;
  readonly create_by: string;
}

/** `stores/{school}/subjects/{key}` */
export interface ExamSubject extends Keyed {
  readonly name_en?: string;
  readonly name_kh?: string;
}
