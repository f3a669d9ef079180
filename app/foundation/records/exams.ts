import type { DateKey, Keyed, Maybe, Named, StatusRecord } from './common';

/** On a student's profile while a placement test runs. */
export interface ActivePlacementTest {
  readonly startDate?: Maybe<Date>;
  readonly isDEZ?: boolean;
  /** 1 Khmer, 2 Math, 3 English */
  readonly subject_type?: Maybe<StatusRecord>;
  readonly testingKey?: string;
}

/** On a student's profile while a timed exam runs: with `examKey` one of the school, with `urlExam` one of a class. */
export interface ActiveExam {
  readonly startDate?: Maybe<Date>;
  readonly examKey?: string;
  readonly urlExam?: string;
  readonly classworkKey?: string;
  readonly scheduleKey?: string;
  readonly termKey?: string;
  /** Seconds */
  readonly duration?: number;
}

/** A question of an exam. Those of a sentence hold an answer for each of its blanks. */
export interface ExamQuestion extends Keyed {
  readonly answers?: readonly ExamQuestion[];
  readonly selectedAnswer?: unknown;
  readonly updatedAt?: Date;
}

/** Questions of one kind. */
export interface ExamSection extends Keyed {
  readonly examType?: Maybe<StatusRecord>;
  readonly questions?: readonly ExamQuestion[];
}

/** `testing_options/general` */
export interface TestingOptions {
  /** Minutes */
  readonly placementTestDuration?: number;
  readonly dezTestDuration?: number;
  readonly serial_number?: number;
  /** The programmes whose tests are of their own kind. */
  readonly test_DEZ?: Maybe<Keyed>;
  readonly test_IEP?: Maybe<Keyed>;
  readonly test_CHINESE?: Maybe<Keyed>;
  readonly tuition_fee?: Maybe<Named>;
}

/** `testing/{key}`: somebody's registration for a placement test. */
export interface TestingRegistration extends Keyed {
  readonly serial_id?: string;
  readonly trx_id?: Maybe<string>;
  readonly full_name?: string;
  readonly first_name?: string;
  readonly last_name?: string;
  readonly khmer_first_name?: string;
  readonly khmer_last_name?: string;
  readonly gender?: Maybe<StatusRecord & { readonly khmer_text?: string }>;
  readonly dob?: Maybe<Date>;
  readonly dobKey?: Maybe<DateKey>;
  readonly mobile_phone?: string;
  readonly student?: Keyed & { readonly trx_id?: Maybe<string> };
  readonly campus?: Maybe<Named>;
  readonly program?: Maybe<Named>;
  readonly programLevel?: Maybe<Named & { readonly grade?: Maybe<Named> }>;
  readonly shift?: Maybe<Named>;
  readonly subject_type?: Maybe<StatusRecord>;
  /** At least one part was handed in. */
  readonly used?: boolean;
  readonly isTakingTest?: boolean;
  /** The applicant is too young for a test. */
  readonly noTakeTest?: boolean;
}

/** `exam_categories/{key}`: an exam that the school holds for whole campuses. */
export interface ExamCategory extends Keyed {
  readonly name?: string;
  /** 2 is the exam that is offered now. */
  readonly exam_status?: StatusRecord;
  readonly campusDataKey?: readonly string[];
}

/** `exam_categories/{exam}/subject_exam_schedule/{key}`: when one subject is examined. Hours are written "07:30 AM". */
export interface SubjectExamSchedule extends Keyed {
  readonly subjectKey: string;
  readonly examCategoryKey?: string;
  readonly exam_date: Date;
  readonly fromHours: string;
  readonly toHours: string;
  readonly days?: Readonly<Record<string, boolean>>;
}

/** The same with the times from which and until which it can be taken. */
export interface SubjectExamWindow extends SubjectExamSchedule {
  readonly startDateTime: Date;
  readonly endDateTime: Date;
}

/** How long a grade has for a subject's exam, and what it can reach. */
export interface SubjectScore extends Keyed {
  readonly subject?: ExamSubject;
  readonly grade?: Named;
  /** Minutes */
  readonly duration?: number;
  readonly maxScore?: number;
  readonly max_score?: number;
  readonly academicYear?: Maybe<Keyed>;
}

/** `stores/{school}/subjects/{key}` */
export interface ExamSubject extends Keyed {
  readonly name_en?: string;
  readonly name_kh?: string;
}
