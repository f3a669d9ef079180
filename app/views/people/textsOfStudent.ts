import type { ClassStudent } from '@/foundation/records';

/** The texts by which a student of a class can be found. */
export const textsOfStudent = ({ student }: Pick<ClassStudent, 'student'>) => [
  student.full_name,
  student.first_name,
  student.last_name,
  student.trx_id,
];
