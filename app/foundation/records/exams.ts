import type { Keyed, Maybe, StatusRecord } from './common';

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
  readonly tuition_fee?: Maybe<{ readonly key: string; readonly name?: string; readonly khName?: string }>;
}
