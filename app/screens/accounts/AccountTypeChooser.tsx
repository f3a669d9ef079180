/*
 * Runs `holdPhoneUpright` once when it appears, with whatever that returns as the clean-up, and
 * leads all three choices to the same route, where only the params from `signInAs` differ.
 */
import { useEffect } from 'react';
import type { LoginType } from '@/foundation/routes';
import { holdPhoneUpright } from '@/platform/orientation';
import { useAppNavigation } from '@/ui/navigation';
import { AccountTypeChooserView } from './AccountTypeChooserView';
import { signInAs } from './accountTypes';

/** Shown in the classroom tab as long as nobody has signed in. */
export default function AccountTypeChooser() {
  const navigation = useAppNavigation();
  useEffect(holdPhoneUpright, []);

  // Called while drawing, this only builds the handler; the navigation waits for the press.
  const open = (loginType: LoginType) => () => navigation.navigate('EMAIL_ACCOUNT', signInAs(loginType));
  return (
    <AccountTypeChooserView onLecturer={open('INSTRUCTOR')} onGuardian={open('PARENT')} onStudent={open('STUDENT')} />
  );
}
