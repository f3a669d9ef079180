import type { AcademicTerm, ClassSession } from './classes';
import type { Keyed, Maybe, Named, StatusRecord } from './common';
import type { TrainingSchoolFee } from './fees';
import type { StudentProfile } from './people';

/** A copy of a few fields that other documents hold of a record. Fields that the record lacks are null. */
export type Summary<Whole extends Partial<Keyed>, Field extends keyof Whole> = Keyed & {
  readonly [Name in Field]-?: NonNullable<Whole[Name]> | null;
};

/** A record that may be missing. Some writers store an empty text in its place. */
export type Blank<Whole> = Maybe<Whole> | '';

export type CampusSummary = Summary<Named, 'name' | 'khName'>;
export type ShiftSummary = CampusSummary;
export type SchoolSummary = CampusSummary;

/** The author of a record: an account of any kind. */
export interface Author extends Partial<Keyed> {
  readonly campus?: Maybe<Named>;
  readonly name?: Maybe<string>;
  readonly displayName?: Maybe<string>;
  readonly email?: Maybe<string>;
  readonly role?: Maybe<string>;
}

export type UserSummary = Summary<Author, 'name' | 'displayName' | 'email' | 'role'> & {
  readonly campus: CampusSummary | null;
};

/** Some students are only known in part. */
export type Student = Partial<StudentProfile>;

/** The fields of a student that exam papers, registrations and invoices have in common. */
export type StudentIdentity = Summary<
  Student,
  | 'trx_id'
  | 'serial_id'
  | 'TRXCODE'
  | 'first_name'
  | 'last_name'
  | 'full_name'
  | 'mobile_phone'
  | 'email_address'
  | 'email'
  | 'gender'
> & { readonly id: string | null };
export type EnrolledStudent = StudentIdentity & Summary<Student, 'program_academic'>;
export type StudentSummary = EnrolledStudent & Summary<Student, 'dob'>;
export type StudentAttendanceSummary = Summary<Student, 'full_name' | 'fileUrl' | 'trx_id'>;

export type AcademicYearSummary = Summary<
  AcademicTerm,
  | 'name'
  | 'code'
  | 'dropClass'
  | 'dropClassKey'
  | 'endDate'
  | 'endDateKey'
  | 'endEnroll'
  | 'endEnrollKey'
  | 'endPayment'
  | 'endPaymentKey'
  | 'startDate'
  | 'startDateKey'
  | 'startEnroll'
  | 'startEnrollKey'
  | 'termType'
>;

export interface TrainingProgram extends Named {
  /** "PART-TIME" for programmes that children can't take. */
  readonly keyword?: Maybe<string>;
  /** 1 admits by the year, all others by the term. */
  readonly programOption?: Maybe<StatusRecord>;
}
export type TrainingProgramSummary = Summary<TrainingProgram, 'name' | 'khName' | 'programOption'>;

export type SessionSummary = Summary<
  ClassSession,
  'name' | 'days' | 'fromHours' | 'fromHoursNumber' | 'toHours' | 'toHoursNumber'
> & { readonly shift: ShiftSummary | null };

/** The hours in which a time attendance counts, and what is remarked about it. */
export interface AttendancePolicy extends Keyed {
  readonly fromHours?: Maybe<string>;
  readonly fromHoursNumber?: Maybe<number>;
  readonly fromHoursTime?: Maybe<string>;
  readonly toHours?: Maybe<string>;
  readonly toHoursNumber?: Maybe<number>;
  readonly toHoursTime?: Maybe<string>;
  readonly type?: Maybe<StatusRecord>;
  readonly userType?: Maybe<StatusRecord>;
  readonly remark?: Maybe<Remark>;
}
export type AttendancePolicySummary = Summary<
  AttendancePolicy,
  'fromHours' | 'fromHoursNumber' | 'fromHoursTime' | 'toHours' | 'toHoursNumber' | 'toHoursTime' | 'type' | 'userType'
>;

export interface Remark extends Keyed {
  readonly name?: Maybe<string>;
  readonly kh_name?: Maybe<string>;
}
export type RemarkSummary = Summary<Remark, 'name' | 'kh_name'>;

export type TrainingFeeSummary = Summary<TrainingSchoolFee, 'amount' | 'fee' | 'paymentOption'>;
