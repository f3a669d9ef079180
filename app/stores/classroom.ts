import type { Maybe } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import type { Stores } from './registry';

/** Reads the classes of the programme in use, what is to be paid, and the exam that the school holds for its grade. */
export function loadProgram({ student, exam }: Stores, admissionKey: Maybe<string>) {
  student.fetchInvoice(student.uid, null);
  if (admissionKey) {
    void student.fetchStudentCurrentAdmission(admissionKey, (admission) =>
      exam.fetchSchoolExamInfo(student.account.campusKey, admission?.program_academic.grade_exam_key),
    );
  }
  void student.fetchStudentSchedules();
}

/** Starts what a student's classroom shows. A placement test that waits opens over it. */
export function loadClassroom(stores: Stores, navigation: Navigation) {
  const { student, testing } = stores;
  void testing.fetchAccountTesting(student.uid, ({ used }) => {
    if (!used) navigation.navigate('PLACE_MENT_TEST_INFO');
  });
  loadProgram(stores, student.programAcademic?.admissionKey);
}
