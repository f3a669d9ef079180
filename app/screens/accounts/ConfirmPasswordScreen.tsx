import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { clearInitialRoute, setLoginType } from '@/services/appStorage';
import type { Routes } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import type { User } from '@/platform/cloud';
import { useStores } from '@/stores';
import { rootNavigation, useAppNavigation } from '@/ui/navigation';
import { ConfirmPasswordView } from './ConfirmPasswordView';

export default observer(function ConfirmPasswordScreen() {
  const navigation = useAppNavigation();
  const { doc } = useRoute<RouteProp<Routes, 'CONFIRM_PASSWORD'>>().params;
  const { auth, parent, student } = useStores();
  const [password, setPassword] = useState('');
  const [verifyPassword, setVerifyPassword] = useState('');

  function enter(user: User | null) {
    if (user) return student.fetchParentProfile(user.uid, () => rootNavigation.navigate('CLASSROOM_TAB'));
    void setLoginType(null);
    clearInitialRoute();
  }

  async function create() {
    if (!password || password !== verifyPassword) {
      return alert('Kestavin School', "Your password doesn't meet the requires.");
    }
    let isFree = !student.uid;
    if (!isFree) await student.signOutWithoutAlert(() => (isFree = true));
    if (!isFree) return alert('Kestavin School', 'Please try again or contact for support.');
    await parent.createParentAccount(doc, verifyPassword, enter);
  }

  return (
    <ConfirmPasswordView
      language={auth.language}
      password={password}
      verifyPassword={verifyPassword}
      busy={parent.loadingCreatingParent || student.process || student.loadingProfile}
      onPassword={setPassword}
      onVerifyPassword={setVerifyPassword}
      onCreate={create}
      onBack={navigation.goBack}
    />
  );
});
