import type { LoginType, Routes } from '@/foundation/routes';
import { strings, type TextKey } from '@/foundation/translator';

interface AccountType {
  /** Part of the stored login type. */
  readonly TEXT: string;
  readonly label: TextKey;
  /** The name of the id that people type to sign in. */
  readonly id: TextKey;
}

export const accountTypes: Readonly<Record<LoginType, AccountType>> = {
  INSTRUCTOR: { TEXT: 'Lecturer Account', label: 'teacherAccount', id: 'accountNumber' },
  PARENT: { TEXT: 'Parent Account', label: 'parentAccount', id: 'parentNumber' },
  STUDENT: { TEXT: 'Student Account', label: 'studentAccount', id: 'studentId' },
};

/** What the page for signing in to such an account needs. */
export function signInAs(loginType: LoginType): Routes['EMAIL_ACCOUNT'] {
  const { TEXT, label } = accountTypes[loginType];
  return { loginType, TEXT, label: strings(label) };
}
