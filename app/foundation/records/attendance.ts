import type { AnyRef, DateKey, Keyed, Maybe, Position, StatusRecord } from './common';
import type { ClassSession, ScheduleSubject } from './classes';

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
  /** 14 digits, unlike other fields of this name. */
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
  /** The check-in that it goes with. */
  readonly timeAttendanceKey?: string;
  readonly studentKey?: string;
  readonly session?: Maybe<ClassSession>;
  readonly checkIn_date?: Maybe<Date>;
}
