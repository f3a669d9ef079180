import type { LoginType } from '@/foundation/routes';
import type { TextKey } from '@/foundation/translator';

interface AccountType {
  /** Goes into the stored login type. */
  readonly TEXT: string;
  readonly label: TextKey;
  /** What the account is found by. */
  readonly id: TextKey;
}

export const accountTypes: Readonly<Record<LoginType, AccountType>> = {
  INSTRUCTOR: { TEXT: 'Lecturer Account', label: 'teacherAccount', id: 'accountNumber' },
  PARENT: { TEXT: 'Parent Account', label: 'parentAccount', id: 'parentNumber' },
  STUDENT: { TEXT: 'Student Account', label: 'studentAccount', id: 'studentId' },
};
