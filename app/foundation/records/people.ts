import type { AnyRef, DateKey, Fields, Keyed, Maybe, Named, StatusRecord } from './common';
import type { ActiveExam } from './exams';
import type { ActivePlacementTest } from './placementTests';
import type { AcademicTerm } from './classes';
import type { StudentSummary } from './summaries';

/** A student's admission to one programme, in short. `key` names the field of `StudentProfile` that holds the batch. */
export interface ProgramAcademic extends Named {
  readonly admissionKey: string;
  readonly category?: Maybe<Named>;
  /** `programOption.key` is 1 for a programme that runs by the year and 2 for one that runs by the term. */
  readonly program?: Maybe<Named & { readonly programOption?: Maybe<StatusRecord> }>;
  readonly grade_exam_key?: string;
}

/** The device of the last sign-in. */
export interface DeviceUser {
  readonly model: string;
  readonly brand: string;
  readonly deviceId: string;
  readonly iPAddress: string;
  readonly osVersion: string;
  readonly isTablet: boolean;
  readonly carrier: string;
  readonly dateLogIn: Date;
}

/** What the profiles of students, parents and lecturers share. */
interface Person extends Keyed {
  readonly first_name?: Maybe<string>;
  readonly last_name?: Maybe<string>;
  readonly full_name?: Maybe<string>;
  readonly displayName?: Maybe<string>;
  readonly email?: Maybe<string>;
  /** The photo that was uploaded, and the one of a social identity. */
  readonly fileUrl?: Maybe<string>;
  readonly photoURL?: Maybe<string>;
  readonly campus?: Maybe<Named>;
  readonly campusKey?: Maybe<string>;
  readonly school?: Maybe<Named>;
  readonly schoolKey?: Maybe<string>;
  readonly deviceUser?: DeviceUser;
  readonly status?: StatusRecord;
}

export interface Gender extends StatusRecord {
  readonly khmer_text?: string;
}

/** `students/{uid}`. The batch of each admission stands in a field named by the admission's `key`: see `batchOf`. */
export interface StudentProfile extends Person {
  readonly trx_id?: Maybe<string>;
  readonly serial_id?: Maybe<string>;
  readonly unique_code?: Maybe<string>;
  readonly StudentId?: Maybe<string>;
  readonly TRXCODE?: Maybe<string>;
  readonly khmer_first_name?: Maybe<string>;
  readonly khmer_last_name?: Maybe<string>;
  readonly khmer_full_name?: Maybe<string>;
  readonly gender?: Maybe<Gender>;
  readonly dob?: Maybe<Date>;
  readonly dobKey?: Maybe<DateKey>;
  readonly mobile_phone?: Maybe<string>;
  readonly email_address?: Maybe<string>;
  readonly program_academic?: Maybe<ProgramAcademic>;
  readonly placementTest?: Maybe<ActivePlacementTest>;
  readonly classwork?: Maybe<ActiveExam>;
  readonly schoolExam?: Maybe<ActiveExam>;
  /** Markers of works that were over when their time ran out, the latest last. */
  readonly timedOut?: readonly Pick<StudentProfile, 'classwork' | 'placementTest'>[];
  readonly interviewLink?: Maybe<string>;
  readonly subjectSchoolExamKeys?: readonly string[];
  readonly recent_test_key?: Maybe<string>;
  readonly parentAccount?: readonly string[];
  readonly currentProgramRef?: Maybe<AnyRef>;
  readonly currentLevelRef?: Maybe<AnyRef>;
  readonly currentLessonRef?: Maybe<AnyRef>;
  readonly currentActivityRef?: Maybe<AnyRef>;
  readonly currentAdmissionKey?: Maybe<string>;
  readonly currentLevelKey?: Maybe<string>;
  readonly currentLessonKey?: Maybe<string>;
  readonly currentActivityKey?: Maybe<string>;
  readonly currentModuleKey?: Maybe<string>;
  readonly currentModuleName?: Maybe<string>;
  readonly currentSkillKey?: Maybe<string>;
  readonly currentSubActivityKey?: Maybe<string>;
  readonly startLearnAt?: Maybe<Date>;
  readonly currentBook?: Maybe<{ readonly name?: string; readonly readCompletion?: number }>;
  readonly assessment?: Maybe<Fields>;
}

/** Some records hold the campus whole, and others only its key. */
export const campusKeyOf = (person: Maybe<Pick<Person, 'campus' | 'campusKey'>>): string | null =>
  person?.campusKey || person?.campus?.key || null;

export interface StudentBatch extends Named {
  readonly level?: Maybe<Named>;
}

/** The batch that a student belongs to in one programme. */
export const batchOf = (profile: Maybe<Partial<StudentProfile>>, program: Maybe<Keyed>): StudentBatch | null =>
  (profile && program && (profile as unknown as Record<string, Maybe<StudentBatch>>)[program.key]) || null;

/** `student_accounts/{uid}`: the student that a sign-in belongs to. */
export interface StudentAccount extends Keyed {
  readonly trx_id?: Maybe<string>;
  readonly email?: Maybe<string>;
  readonly displayName?: Maybe<string>;
  readonly phone?: string;
  readonly fileUrl?: Maybe<string>;
  readonly studentKey?: string;
  readonly student?: Maybe<Partial<StudentSummary>>;
  readonly campus?: Maybe<Named>;
  readonly campusKey?: Maybe<string>;
  readonly school?: Maybe<Named>;
  readonly schoolKey?: Maybe<string>;
  readonly status?: StatusRecord;
  readonly create_date?: Date;
  readonly create_by?: Maybe<string>;
  readonly token?: Maybe<string>;
  readonly pinCode?: Maybe<string>;
  readonly changePassword_date?: Date;
  readonly changePassword_date_key?: DateKey;
  readonly changePassword_by?: string;
}

/** `employees/{uid}` */
export interface EmployeeProfile extends Person {
  readonly code?: string;
  readonly khmer_first_name?: Maybe<string>;
  readonly khmer_last_name?: Maybe<string>;
  readonly khmer_full_name?: Maybe<string>;
  readonly gender?: Maybe<Gender>;
  readonly mobile_phone?: Maybe<string>;
  readonly department?: Maybe<string>;
  readonly changePassword_date?: Date;
  readonly changePassword_date_key?: DateKey;
  readonly changePassword_by?: string;
  readonly zoom_id?: Maybe<string>;
}

/** A child, as the parent's profile holds it. */
export interface ChildSummary extends Keyed {
  readonly full_name?: Maybe<string>;
  readonly trx_id?: Maybe<string>;
  readonly campus?: Maybe<Named>;
  readonly school?: Maybe<Named>;
  readonly create_at?: Date;
}

/** `parents/{uid}` */
export interface ParentProfile extends Person {
  readonly isSocial?: boolean;
  readonly created_at?: Date;
  readonly created_by?: string;
  readonly created_byRef?: AnyRef;
  readonly updated_at?: Date;
  readonly updated_by?: string;
  readonly updated_byRef?: AnyRef;
  readonly date_key?: DateKey;
  readonly page_key?: DateKey;
  readonly kh_first_name?: Maybe<string>;
  readonly kh_last_name?: Maybe<string>;
  readonly keyword?: Maybe<string>;
  readonly description?: Maybe<string>;
  readonly phone?: string;
  readonly children?: readonly string[];
  readonly childrenData?: readonly ChildSummary[];
  readonly childrenCampus?: readonly string[];
  readonly childrenSchool?: readonly string[];
  readonly file?: readonly unknown[];
}

/** What a parent fills in to register. */
export interface ParentRegistration {
  readonly first_name: string;
  readonly last_name: string;
  readonly kh_first_name: string;
  readonly kh_last_name: string;
  /** "0" and the digits of the national number. The parent signs in with it. */
  readonly phone: string;
  readonly campus: Keyed;
}

/** The person who is signed in. A guest has an empty record, so each field may be missing. */
export type Account = Partial<StudentProfile & EmployeeProfile & ParentProfile>;

/** The guest account of a device. */
export interface GuestDevice extends Keyed {
  readonly email: string;
  readonly deviceInfo: {
    readonly deviceName: string;
    readonly isMobile: boolean;
    readonly isTablet: boolean;
    readonly device_id: string;
    readonly os: string;
    readonly model_name: string;
  };
}

/** `academics_major_admission/{admissionKey}` */
export interface Admission extends Keyed {
  readonly student: Keyed & Partial<StudentProfile>;
  readonly program_academic: ProgramAcademic;
  readonly academicYear?: Maybe<AcademicTerm>;
  readonly batchKey?: Maybe<string>;
  readonly batch?: Maybe<Named>;
  readonly campus?: Maybe<Named>;
}
