import { quietly } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { leadToTest } from './leadToTest';
import type { Stores } from './registry';

/** Reads the classes of the programme in use, what is to be paid, and the exam that the school holds for its grade. */
export function loadProgram({ student, exam }: Stores, admissionKey: Maybe<string>) {
  quietly('invoices', student.fetchInvoice(student.uid, null));
  quietly('classes', student.fetchStudentSchedules());
  if (!admissionKey) return;
  const admission = student.fetchStudentCurrentAdmission(admissionKey, (found) => {
    const { campusKey } = student.account;
    quietly('school exam', exam.fetchSchoolExamInfo(campusKey, found?.program_academic.grade_exam_key));
  });
  quietly('admission', admission);
}

/** Starts what a student's classroom shows. A placement test that waits opens over it. */
export function loadClassroom(stores: Stores, navigation: Navigation) {
  const { student, testing } = stores;
  const registration = testing.fetchAccountTesting(student.uid, ({ used }) => {
    // Between the parts of a test it is used already.
    if (!used || student.placementTest?.startDate) quietly('placement test', leadToTest(stores, navigation));
  });
  quietly('placement test', registration);
  loadProgram(stores, student.programAcademic?.admissionKey);
}
