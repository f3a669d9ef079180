/*
 * Cuts whole records down to small ones with a fixed choice of fields, in which a missing or empty
 * value becomes null so that a document can hold it. The builders pass the names of their fields
 * to `summaryOf`, which does the copying. Those for users, sessions and students then add what a
 * plain copy can't give, such as a nested summary or a field under another name. A missing record
 * gives null, nested ones included.
 */
import type { AcademicTerm, ClassSession } from '../records/classes';
import type { Keyed, Named } from '../records/common';
import type * as Short from '../records/summaries';

/** Documents can hold null, but not undefined. */
export const toNull = <Value>(value: Value | null | undefined): Value | null =>
  value === undefined || value === '' ? null : value;

/** The key of a record, unchanged, and the named fields. Null when there is no record. */
export function summaryOf<Whole extends Partial<Keyed>, Field extends keyof Whole>(
  whole: Short.Blank<Whole>,
  ...fields: readonly Field[]
): Short.Summary<Whole, Field> | null {
  if (!whole) return null;
  // Only undefined and the empty text become null, so 0 and false survive. A campus { key: 'c1',
  // name: '' } ends as { key: 'c1', name: null, khName: null }.
  const entries = fields.map((field) => [field, toNull(whole[field])]);
  return { key: whole.key, ...Object.fromEntries(entries) };
}

export const campusObj = (campus: Short.Blank<Named>): Short.CampusSummary | null =>
  summaryOf(campus, 'name', 'khName');
/**
 * Shifts and schools share the function for campuses, so a field added there appears in all three
 * summaries.
 */
export const shiftObj: (shift: Short.Blank<Named>) => Short.ShiftSummary | null = campusObj;
export const schoolObj: (school: Short.Blank<Named>) => Short.SchoolSummary | null = campusObj;

export const academicYearObj = (year: Short.Blank<AcademicTerm>): Short.AcademicYearSummary | null =>
  summaryOf(
    year,
    'name',
    'code',
    'dropClass',
    'dropClassKey',
    'endDate',
    'endDateKey',
    'endEnroll',
    'endEnrollKey',
    'endPayment',
    'endPaymentKey',
    'startDate',
    'startDateKey',
    'startEnroll',
    'startEnrollKey',
    'termType',
  );

export function userObj(user: Short.Blank<Short.Author>): Short.UserSummary | null {
  const summary = summaryOf(user, 'name', 'displayName', 'email', 'role');
  // The campus is cut down as well, not copied whole, and is null for a user without one.
  // `summary` is already null without a user; the second test narrows the type.
  return summary && user ? { ...summary, campus: campusObj(user.campus) } : null;
}

export const academicTrainingProgramObj = (
  program: Short.Blank<Short.TrainingProgram>,
): Short.TrainingProgramSummary | null => summaryOf(program, 'name', 'khName', 'programOption');

export const attendancePolicyObj = (
  policy: Short.Blank<Short.AttendancePolicy>,
): Short.AttendancePolicySummary | null =>
  summaryOf(
    policy,
    'fromHours',
    'fromHoursNumber',
    'fromHoursTime',
    'toHours',
    'toHoursNumber',
    'toHoursTime',
    'type',
    'userType',
  );

export const remakeObj = (remark: Short.Blank<Short.Remark>): Short.RemarkSummary | null =>
  summaryOf(remark, 'name', 'kh_name');

export function sessionObj(session: Short.Blank<ClassSession>): Short.SessionSummary | null {
  const summary = summaryOf(session, 'name', 'days', 'fromHours', 'fromHoursNumber', 'toHours', 'toHoursNumber');
  return summary && session ? { ...summary, shift: shiftObj(session.shift) } : null;
}

/** What every summary of a student holds. */
export function studentIdentity(student: Short.Blank<Short.Student>): Short.StudentIdentity | null {
  const summary = summaryOf(
    student,
    'trx_id',
    'serial_id',
    'TRXCODE',
    'first_name',
    'last_name',
    'full_name',
    'mobile_phone',
    'email_address',
    'email',
    'gender',
  );
  return summary && student ? { ...summary, id: toNull(student.StudentId) } : null;
}

/**
 * Builds on `studentIdentity`, so a field added there arrives here too.
 */
export function enrolledStudentObj(student: Short.Blank<Short.Student>): Short.EnrolledStudent | null {
  const identity = studentIdentity(student);
  return identity && student ? { ...identity, program_academic: toNull(student.program_academic) } : null;
}
