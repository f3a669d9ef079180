import type { Maybe } from '@/foundation/records';
import type { Stores } from './registry';

/** Reads the classes of the programme in use, and the exam that the school holds for its grade. */
export function fetchProgram({ student, exam }: Stores, admissionKey: Maybe<string>) {
  if (admissionKey) {
    void student.fetchStudentCurrentAdmission(admissionKey, (admission) =>
      exam.fetchSchoolExamInfo(student.account.campusKey, admission?.program_academic.grade_exam_key),
    );
  }
  void student.fetchStudentSchedules();
}
