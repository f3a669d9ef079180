import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import { setLoginType } from '@/foundation/appStorage';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { EmailAccountView } from './EmailAccountView';
import { signIn } from './signIn';

export default observer(function EmailAccountScreen() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'EMAIL_ACCOUNT'>>();
  const stores = useStores();
  const { auth, student } = stores;
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');

  const arrive = useEffectEvent(() => {
    // The browser's way forward leads back here after a sign-in.
    if (student.account.full_name) navigation.navigate('CLASSROOM_TAB');
    else void setLoginType(params);
  });
  useEffect(() => arrive(), [params]);

  return (
    <EmailAccountView
      loginType={params.loginType}
      language={auth.language}
      email={email}
      password={password}
      busy={auth.process || student.process || student.loadingProfile}
      onEmail={setEmail}
      onPassword={setPassword}
      onContinue={() => signIn(stores, params, { id: email, password }, navigation.goBack)}
      onCancel={() => navigation.navigate('CLASSROOM_TAB')}
    />
  );
});
