import type { AnyRef, DateKey, Keyed, Maybe, Position, StatusRecord } from './common';
import type { ClassSession, ScheduleSubject } from './classes';
import type { ClassStudent } from './discussion';
import type { AttendancePolicySummary, RemarkSummary } from './summaries';

/** A check-in window that a lecturer opened, `academic_year/{term}/schedules/{class}/attendance/{key}`. */
export interface AttendanceSession extends Keyed {
  readonly created_at?: Date;
  readonly created_by?: string;
  readonly created_byRef?: AnyRef;
  readonly date_key?: DateKey;
  readonly page_key?: DateKey;
  readonly batchKey?: Maybe<string>;
  readonly dateTimeStart?: Maybe<Date>;
  readonly dateTimeExpired?: Maybe<Date>;
  readonly message?: Maybe<string>;
  readonly scheduleKey?: string;
  readonly scheduleRef?: AnyRef;
  readonly termKey?: string;
  readonly session?: Maybe<ClassSession>;
  readonly sessionKey?: string;
  readonly offlineClass?: boolean;
  readonly location?: Maybe<Position>;
}

/** A student's mark for one session. The same record stands under the session, the term and the student's class. */
export interface StudentCheckIn extends Keyed {
  readonly page_key: DateKey;
  /** 14 digits, while other fields of this name have 8. */
  readonly date_key: DateKey;
  readonly created_date: Date;
  readonly created_by: string;
  readonly created_byRef: AnyRef;
  readonly full_name?: Maybe<string>;
  readonly fileUrl?: Maybe<string>;
  readonly trx_id?: Maybe<string>;
  readonly checkInDate: Date;
  readonly checkInDateKey?: DateKey;
  readonly attendanceData: AttendanceSession;
  readonly checkInStatus: StatusRecord & { readonly kh?: string };
  readonly termKey: string;
  readonly studentKey: string;
  readonly sessionKey?: Maybe<string>;
  readonly scheduleKey?: Maybe<string>;
  readonly offlineClass?: boolean;
  readonly location?: Maybe<Position>;
  readonly remark?: Maybe<{ readonly name?: string }>;
  readonly create_date?: Maybe<Date>;
}

/** Fields that a student's entry shares with its confirmation. */
interface PolicyOfDay {
  /** The part of the day. */
  readonly policy_hour?: Maybe<{ readonly fromHour: number; readonly toHour: number }>;
  readonly policy?: Maybe<AttendancePolicySummary>;
  readonly policyKey?: Maybe<string>;
  readonly remark?: Maybe<RemarkSummary>;
  readonly remarkKey?: Maybe<string>;
  readonly policy_type?: Maybe<StatusRecord>;
}

/** Whether a student came in a part of a day: `students/{student}/time_attendance/{key}`, also below the school. */
export interface TimeAttendance extends Keyed, PolicyOfDay {
  /** Only for entries that were made with a card. */
  readonly scan_card_key: string | null;
  readonly create_type: StatusRecord;
  readonly create_by: Maybe<string>;
  readonly create_date: Date;
  readonly create_date_key: DateKey;
  readonly studentKey: Maybe<string>;
  readonly campusKey: Maybe<string>;
  readonly schoolKey: string;
  readonly type: StatusRecord;
  readonly scan_date: Date;
  readonly scan_date_key: DateKey;
}

/** A student of the class whose day is confirmed, with the entry that counts now. */
export interface TimeCardRow extends ClassStudent {
  readonly admissionKey?: Maybe<string>;
  readonly academicYear?: Maybe<Partial<Keyed>>;
  readonly program?: Maybe<Partial<Keyed> & { readonly program?: Maybe<Partial<Keyed>> }>;
  readonly timeAttendance: TimeAttendance | null;
}

/** `students/{student}/student_attendance_movement/{key}` */
export interface AttendanceMovement extends Keyed {
  readonly create_date: Date;
  readonly create_date_key?: DateKey;
  readonly create_date_month_key?: DateKey;
  readonly remark?: Maybe<{ readonly key?: string; readonly name?: string; readonly kh_name?: string }>;
  readonly schedule_subject?: Maybe<ScheduleSubject>;
  readonly schedule_subjectKey?: string;
  readonly scheduleKey?: string;
  readonly batchKey?: string;
  /** The key of the `TimeAttendance` that it belongs to. */
  readonly timeAttendanceKey?: string;
  readonly studentKey?: string;
  readonly session?: Maybe<ClassSession>;
  readonly checkIn_date?: Maybe<Date>;
}
