import type { ContentSegment } from '../questionContent';
import type { AttachedFile } from './classwork';
import type { DateKey, Keyed, Maybe, Named, StatusRecord, StoredFile } from './common';
import type { TrainingLevel } from './fees';
import type { Gender } from './people';
import type * as Short from './summaries';

/** One of `SUBJECT_DATA`: 1 Khmer, 2 Math, 3 English */
export interface TestSubject extends StatusRecord {
  readonly enName?: string;
}

/** On an applicant's profile while a part of a placement test runs. */
export interface ActivePlacementTest {
  readonly startDate?: Maybe<Date>;
  /** The key of the registration */
  readonly testingKey?: string;
  readonly isDEZ?: boolean;
  /** Only DEZ and IEP tests have subjects. */
  readonly subject_type?: Maybe<TestSubject>;
}

/** `testing_options/general` */
export interface TestingOptions {
  /** Minutes of a general test, and of each part of a DEZ or IEP test. */
  readonly placementTestDuration?: number;
  readonly dezTestDuration?: number;
  /** How many have registered. The id of the next one is made from it. */
  readonly serial_number?: number;
  readonly testing_fee?: number;
  /** The programmes that have their own kinds of tests. */
  readonly test_DEZ?: Maybe<Keyed>;
  readonly test_IEP?: Maybe<Keyed>;
  readonly test_GEP?: Maybe<Keyed>;
  readonly test_CHINESE?: Maybe<Keyed>;
  /** The exam type of the sets that make up a DEZ test. */
  readonly DEZ_TYPE?: Maybe<Keyed>;
  /** Maps a level's `gradeKey` to the `programLevelKey` of its Khmer and math sets in an IEP test. */
  readonly IEP_TESTING_KEY?: Readonly<Record<string, string | undefined>>;
  readonly tuition_fee?: Maybe<Named>;
  readonly admin_fee?: Maybe<Named>;
  /** The plan that covers a whole year. */
  readonly payment_option_full_year?: Maybe<Named>;
}

/**
 * `testing/{key}`: a registration for a placement test. The school itself makes some too, for students who may take
 * another test, and those have fewer fields.
 */
export interface TestingRegistration extends Keyed {
  readonly serial_id?: string;
  readonly trx_id?: Maybe<string>;
  readonly full_name?: string;
  readonly first_name?: string;
  readonly last_name?: string;
  readonly khmer_first_name?: string;
  readonly khmer_last_name?: string;
  readonly gender?: Maybe<Gender>;
  readonly dob?: Maybe<Date>;
  readonly dobKey?: Maybe<DateKey>;
  /** With exactly one 0 in front. */
  readonly mobile_phone?: string;
  readonly note?: string;
  readonly price?: Maybe<number>;
  readonly student?: Maybe<Keyed & Partial<Short.StudentSummary>>;
  readonly campus?: Maybe<Named>;
  readonly campusKey?: string;
  readonly school?: Maybe<Named>;
  readonly schoolKey?: string;
  readonly program?: Maybe<Short.TrainingProgram>;
  readonly programLevel?: Maybe<TrainingLevel>;
  readonly gradeKey?: Maybe<string>;
  readonly shift?: Maybe<Named>;
  /** The next subject to be tested, in DEZ and IEP tests. */
  readonly subject_type?: Maybe<TestSubject>;
  /** At least one part of the test was handed in. */
  readonly used?: boolean;
  /** Set as soon as the test was started once. */
  readonly isTakingTest?: boolean;
  /** The applicant is too young for a test. */
  readonly noTakeTest?: boolean;
  readonly onlineTesting?: boolean;
  /** Whole years, on the day of the registration. */
  readonly age?: number;
  readonly admission_term?: Maybe<Short.AcademicYearSummary>;
  readonly admission_date?: Date;
  readonly admission_date_key?: DateKey;
  readonly create_date?: Date;
  readonly create_date_key?: DateKey;
  readonly page_key?: DateKey;
  readonly status?: StatusRecord;
  readonly payment_type?: null;
  readonly isPaidTest?: boolean;
  /** One of `TestFeeStatus` */
  readonly isPaid?: StatusRecord;
  readonly interview?: boolean;
  /** All registrations of one person have the same code. */
  readonly unique_code?: string;
}

/** What an applicant fills in. */
export interface TestingRegistrationInput {
  readonly level: Maybe<TrainingLevel>;
  readonly firstName: string;
  readonly lastName: string;
  readonly gender: Gender;
  /** As it was typed. */
  readonly phoneNumber: string;
  /** `2010-01-31` */
  readonly birthDate: string;
  readonly remark: string;
  readonly campus: Named;
  readonly program: Short.TrainingProgram;
  readonly khFirstName: string;
  readonly khLastName: string;
  readonly shift: AcademicShift;
}

/** `academics_shift/{key}`: the part of the day in which classes are held. */
export interface AcademicShift extends Named {
  readonly order?: number;
  /** 1 is in use. */
  readonly status?: Maybe<StatusRecord>;
}

/** What an applicant picks for a test: a campus, a programme, a level or a shift. */
export type SchoolProgram = Short.TrainingProgram & TrainingLevel & AcademicShift;

/** An answer to choose from, or a part of a question. */
export interface PlacementTestOption extends Keyed {
  readonly name?: Maybe<string>;
  readonly text?: Maybe<string>;
  readonly file?: Maybe<StoredFile>;
  readonly textOptions?: Maybe<readonly ContentSegment[]>;
  readonly answerOptions?: Maybe<readonly ContentSegment[]>;
  readonly isCorrect?: Maybe<boolean>;
  /** Its position for this applicant, from 0. */
  readonly shuffleOrder?: number;
}

export interface PlacementTestQuestion extends PlacementTestOption {
  readonly question?: Maybe<string>;
  readonly point?: Maybe<number>;
  readonly page_key?: DateKey;
  /** A list in DEZ and IEP sets, otherwise a single file. */
  readonly files?: Maybe<StoredFile | readonly StoredFile[]>;
  readonly textQuestions?: Maybe<readonly ContentSegment[]>;
  readonly answers?: Maybe<readonly PlacementTestOption[]>;
  readonly questions?: Maybe<readonly PlacementTestOption[]>;
  /** Only when the answers have to be put in order: the right order. */
  readonly correct_order_answer?: readonly PlacementTestOption[];
  /** Its form depends on the kind of set. */
  readonly studentAnswer?: unknown;
  readonly answer_date?: Maybe<Date>;
}

/**
 * Questions of one kind, in the school's question bank or in an applicant's copy, `testing/{key}/placementTest/{set}`.
 */
export interface PlacementTestSet extends Keyed {
  readonly created_at?: Maybe<Date>;
  /** The kind of questions. The same key means one kind with `exam_type`, and another without. */
  readonly type?: Maybe<StatusRecord>;
  /** Only sets of DEZ and IEP tests have it. */
  readonly exam_type?: Maybe<Keyed>;
  readonly subject?: Maybe<TestSubject>;
  readonly programLevelKey?: Maybe<string>;
  readonly name?: Maybe<string>;
  readonly title?: Maybe<string>;
  readonly point?: Maybe<number>;
  readonly topicString?: Maybe<readonly ContentSegment[]>;
  readonly topicFile?: Maybe<StoredFile>;
  readonly files?: Maybe<StoredFile | readonly StoredFile[]>;
  /** Where these are missing, the questions are documents below the set. */
  readonly questions?: Maybe<readonly PlacementTestQuestion[]>;
}

/** `testing/{key}/placementTest/{set}/writing_answer/{set}` */
export interface WritingAnswer {
  readonly answer_date?: Date;
  readonly studentAnswer: { readonly file: readonly AttachedFile[] | null; readonly text: string | null };
}
