import type { DateKey, Keyed, Maybe, Named, StatusRecord } from './common';

/** A year or a term of the school, `academic_year/{key}`. The path of every class begins with its key. */
export interface AcademicTerm extends Keyed {
  readonly name?: string;
  readonly code?: string;
  /** 1 a year, 2 a term */
  readonly termType?: Maybe<StatusRecord>;
  readonly status?: Maybe<StatusRecord>;
  readonly school?: Maybe<Named>;
  readonly startDate?: Maybe<Date>;
  readonly startDateKey?: Maybe<DateKey>;
  readonly endDate?: Maybe<Date>;
  readonly endDateKey?: Maybe<DateKey>;
  readonly startEnroll?: Maybe<Date>;
  readonly startEnrollKey?: Maybe<DateKey>;
  readonly endEnroll?: Maybe<Date>;
  readonly endEnrollKey?: Maybe<DateKey>;
  readonly endPayment?: Maybe<Date>;
  readonly endPaymentKey?: Maybe<DateKey>;
  readonly dropClass?: Maybe<Date>;
  readonly dropClassKey?: Maybe<DateKey>;
}

/** `stores/{school}/academic_environment/academic_environment` */
export interface AcademicEnvironment {
  readonly term?: Maybe<AcademicTerm>;
  readonly year?: Maybe<AcademicTerm>;
  readonly topChartsKey?: string;
  readonly newAndTrending?: string;
}

export interface InstructorSummary extends Keyed {
  readonly full_name?: Maybe<string>;
  readonly displayName?: Maybe<string>;
  readonly email?: Maybe<string>;
  readonly photoUrl?: Maybe<string>;
  readonly fileUrl?: Maybe<string>;
  readonly mobile_phone?: Maybe<string>;
}

export type Weekday = 'monday' | 'tuesday' | 'wednesday' | 'thursday' | 'friday' | 'saturday' | 'sunday';

/** A weekly lesson of a class. `fromHoursNumber` is the hour as HH.mm. */
export interface ClassSession {
  readonly key?: string;
  readonly name?: string;
  readonly days?: Maybe<Readonly<Partial<Record<Weekday, boolean>>>>;
  readonly shift?: Maybe<Named>;
  readonly fromHours?: string;
  readonly fromHoursNumber?: number;
  readonly toHours?: string;
  readonly toHoursNumber?: number;
}

export interface Room extends Keyed {
  readonly name?: string;
  readonly floor?: Maybe<{ readonly text?: string }>;
  readonly campus?: Maybe<Named>;
}

/** The subject of a class: `subject.name` is Khmer, `name_en` English. */
export interface ScheduleSubject extends Keyed {
  readonly subject?: Maybe<Keyed & { readonly name?: string; readonly name_en?: string }>;
  readonly subjectName?: string;
  readonly book?: Maybe<Named>;
}

/** A class of a term, `academic_year/{term}/schedules/{class}`. */
export interface ClassSchedule extends Keyed {
  readonly code?: string;
  readonly academicYear?: Maybe<AcademicTerm>;
  readonly batch?: Maybe<Named>;
  readonly batchKey?: Maybe<string>;
  readonly enrollmentStudentKey?: readonly string[];
  readonly instructor?: Maybe<InstructorSummary>;
  readonly instructorKeys?: readonly string[];
  readonly session?: Maybe<ClassSession>;
  readonly sessionDays?: readonly string[];
  readonly sessionItems?: Maybe<readonly Maybe<ClassSession>[]>;
  readonly schedule_subject?: Maybe<ScheduleSubject>;
  readonly room?: Maybe<Room>;
  readonly secondaryRoom?: Maybe<Room>;
  readonly shift?: Maybe<Named>;
  readonly campus?: Maybe<Named>;
  readonly admissionKey?: Maybe<string>;
  /** The lecturer's course that the class follows. */
  readonly contentKey?: Maybe<string>;
  readonly totalLesson?: number;
  readonly totalDiscussion?: number;
  readonly total_lessons?: number;
  readonly total_classwork?: number;
  readonly total_open_class?: number;
  readonly total_check_attendance?: number;
  readonly total_conference?: number;
}

/** The class that is open. For students it also has the term. Until a class is chosen the record is empty. */
export type SelectedClass = Partial<ClassSchedule> & { readonly term?: Maybe<AcademicTerm> };

/** A meeting of a class on one date, `academic_year/{term}/calendar_schedules/{key}`. */
export interface CalendarSchedule extends Keyed {
  readonly scheduleKey: string;
  readonly isHoliday: boolean;
  readonly date: Date;
  readonly dayOption?: Maybe<{ readonly code?: string }>;
}

export interface TermSection {
  readonly title: string;
  readonly data: readonly AcademicTerm[];
}

/** A video meeting of a class: `name` is its address, or empty for a meeting of the school's own service. */
export interface ClassMeetingLink extends Keyed {
  readonly name: Maybe<string>;
  /** With these two, people join a meeting of the school's own service. */
  readonly meetingId?: Maybe<string | number>;
  readonly password?: Maybe<string>;
  readonly message?: Maybe<string>;
  readonly created_at?: Date;
  readonly created_by?: string;
  readonly date_key?: DateKey;
  readonly page_key?: DateKey;
  readonly scheduleKey?: string;
  readonly termKey?: string;
}
