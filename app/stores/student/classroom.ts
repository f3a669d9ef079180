import { quietly } from '@/foundation/log';
import { campusKeyOf, type Maybe } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { comesFirst, whenLineIsFree } from '@/services/turns';
import { leadToTest } from '../account/leadToTest';
import type { Stores } from '../registry';

/** Reads everything about the student's programme: classes, fees and the school's exam for the grade. */
export function loadProgram({ student, exam }: Stores, admissionKey: Maybe<string>) {
  quietly('classes', comesFirst(student.fetchStudentSchedules()));
  whenLineIsFree(() => quietly('invoices', student.fetchInvoice(student.uid, null)));
  if (!admissionKey) return;
  const admission = student.fetchStudentCurrentAdmission(admissionKey, (found) => {
    const gradeKey = found?.program_academic.grade_exam_key;
    quietly('school exam', exam.fetchSchoolExamInfo(campusKeyOf(student.account), gradeKey));
  });
  quietly('admission', admission);
}

/** Loads a student's classroom. If a placement test is waiting, its page opens on top. */
export function loadClassroom(stores: Stores, navigation: Navigation) {
  const { student, testing } = stores;
  loadProgram(stores, student.programAcademic?.admissionKey);
  const registration = testing.fetchAccountTesting(student.uid, ({ used }) => {
    // `used` is also true between two parts of a test.
    if (!used || student.placementTest?.startDate) quietly('placement test', leadToTest(stores, navigation));
  });
  quietly('placement test', registration);
}
