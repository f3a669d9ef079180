/*
 * Runs the sign-in with an id and a password, and sends people on who turn out to be signed in
 * already. That is checked whenever the page gets the focus or other params. The typed texts stay
 * here until `signIn` takes them along with the stores, and leaving the page cancels what is under
 * way.
 */
import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { setLoginType } from '@/services/appStorage';
import { useStores } from '@/stores';
import { loadClassroom } from '@/stores/student/classroom';
import { rootNavigation, useAppNavigation } from '@/ui/navigation';
import { useIsMounted } from '@/ui/useIsMounted';
import { EmailAccountView } from './EmailAccountView';
import { signIn } from './signIn';

export default observer(function EmailAccountScreen() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'EMAIL_ACCOUNT'>>();
  const stores = useStores();
  const { auth, student } = stores;
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');

  // An effect event sees the latest profile without being a dependency, so a change in the store
  // alone doesn't move the person to another page.
  const arrive = useEffectEvent(() => {
    const { account, loginType, uid } = student;
    // Without a name nobody counts as signed in: the chosen type is stored and the page stays.
    if (!account.full_name) return void setLoginType(params);
    // A student who is signed in already comes here from a running exam, or by the browser's forward button.
    if (uid && loginType === 'STUDENT') loadClassroom(stores, rootNavigation);
    navigation.navigate('CLASSROOM_TAB');
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) arrive();
  }, [isFocused, params]);
  const isOpen = useIsMounted();
  // The effect does nothing at the start; its clean-up cancels the sign-in once the page is gone.
  useEffect(() => () => void auth.cancelSignIn(), [auth]);

  // `isOpen` is a function so that it reads the ref when asked: `signIn` can learn that the page
  // was closed while it waited.
  const page = { isOpen: () => isOpen.current, leave: navigation.goBack };
  return (
    <EmailAccountView
      loginType={params.loginType}
      language={auth.language}
      email={email}
      password={password}
      busy={auth.process || student.process || student.loadingProfile}
      onEmail={setEmail}
      onPassword={setPassword}
      onContinue={() => signIn(stores, params, { id: email, password }, page)}
      onCancel={() => navigation.navigate('CLASSROOM_TAB')}
    />
  );
});
