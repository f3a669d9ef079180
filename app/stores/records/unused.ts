// No page uses this.
import type { Invoice } from '@/foundation/records';
import { admissionRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { documentIn } from '@/platform/cloud/values';
import { latest, same } from '../base/actions';
import { readDocument, readLists } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

/**
 * Reads a student's admissions and placement test into the student store, and opens a chosen
 * invoice. Both reads check before they write that the answer still fits the store, so a late
 * answer is dropped.
 */
export async function fetchStudentAdmissionByCurrentYear(student: StudentStore, studentKey: string) {
  student.StudentAdmissions = [];
  const isLatest = latest(student, 'admissions');
  const { academicYear, academicTerm } = student;
  if (!academicYear || !academicTerm) return;
  // A period without a key is left out, so the admissions are read with one query for the year and
  // one for the term at most.
  const periods = [academicYear, academicTerm].filter(({ key }) => key);
  const found = await readLists(
    periods.map(({ key }) => ({ ...admissionRef(studentKey), where: [['academicYearKey', '==', key]] as const })),
  );
  if (isLatest()) student.StudentAdmissions = found;
}

/** Finds out whether a placement test is running. */
export async function fetchStudent(student: StudentStore) {
  const isSame = same(() => student.uid);
  const key = student.uid || student.testingAccount?.student?.key;
  const profile = await readDocument(documentIn(studentProfileRef(), key));
  // A missing profile and a profile without a test both end as null.
  if (isSame()) student.placementTest = profile?.placementTest ?? null;
}

export function onSelectedInvoice(student: StudentStore, invoice: Invoice, navigation: Navigation) {
  student.selectedInvoice = invoice;
  navigation.navigate('INVOICE_DETAIL');
}
