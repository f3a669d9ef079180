import { studentObj as enrolledStudent, summaryOf, toNull } from '../commonUtils';
import type { Blank, Student, StudentAttendanceSummary, StudentSummary } from '../records/summaries';

/** The student as invoices and registrations hold them. */
export function studentObj(student: Blank<Student>): StudentSummary | null {
  const summary = enrolledStudent(student);
  return summary && student ? { ...summary, dob: toNull(student.dob) } : null;
}

export const studentAttendanceObj = (student: Blank<Student>): StudentAttendanceSummary | null =>
  summaryOf(student, 'full_name', 'fileUrl', 'trx_id');
