import { enrolledStudentObj, summaryOf, toNull } from '../commonUtils';
import { asText } from '../html/markup';
import type { Maybe } from '../records/common';
import type { Account } from '../records/people';
import type { Blank, Student, StudentAttendanceSummary, StudentSummary } from '../records/summaries';
import type { Language } from '../translator';

/** The student as invoices and registrations hold them. */
export function studentObj(student: Blank<Student>): StudentSummary | null {
  const summary = enrolledStudentObj(student);
  return summary && student ? { ...summary, dob: toNull(student.dob) } : null;
}

export const studentAttendanceObj = (student: Blank<Student>): StudentAttendanceSummary | null =>
  summaryOf(student, 'full_name', 'fileUrl', 'trx_id');

/** Family name first, and in Khmer the Latin one for what the school has not written in Khmer. */
export function nameIn(
  language: Language,
  person: Maybe<Pick<Account, 'first_name' | 'last_name' | 'khmer_first_name' | 'khmer_last_name'>>,
): string {
  const { first_name: first, last_name: last, khmer_first_name, khmer_last_name } = person ?? {};
  const parts = language === 'kh' ? [khmer_last_name || last, khmer_first_name || first] : [last, first];
  return parts.filter(Boolean).join(' ');
}

/** The person's name as pages show it. Some imports leave out `full_name`, or have only the Khmer names. */
export function fullName(person: Maybe<Partial<Account>>): string {
  const { full_name, khmer_full_name, displayName } = person ?? {};
  const names = [full_name, nameIn('en', person), khmer_full_name, nameIn('kh', person), displayName];
  return names.map((name) => asText(name).trim()).find(Boolean) ?? '';
}
