import { useEffect } from 'react';
import type { LoginType } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { holdPhoneUpright } from '@/platform/orientation';
import { useAppNavigation } from '@/ui/navigation';
import { AccountTypeChooserView } from './AccountTypeChooserView';
import { accountTypes } from './accountTypes';

/** Shown in the classroom tab as long as nobody has signed in. */
export default function AccountTypeChooser() {
  const navigation = useAppNavigation();
  useEffect(holdPhoneUpright, []);

  const signInAs = (loginType: LoginType) => () => {
    const { TEXT, label } = accountTypes[loginType];
    navigation.navigate('EMAIL_ACCOUNT', { loginType, TEXT, label: strings(label) });
  };
  return (
    <AccountTypeChooserView
      onLecturer={signInAs('INSTRUCTOR')}
      onGuardian={signInAs('PARENT')}
      onStudent={signInAs('STUDENT')}
    />
  );
}
