/*
 * Takes the password for a new parent account, checks it and lets the `parent` store create the
 * account. What follows depends on whether that store reports an arrival: then the profile is
 * fetched and the classroom tab opened. The button is busy while any of the three stores is at
 * work.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Routes } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { clearInitialRoute, setLoginType } from '@/services/appStorage';
import { useStores } from '@/stores';
import { rootNavigation, useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { useForm } from '@/ui/useForm';
import { ConfirmPasswordView } from './ConfirmPasswordView';

export default observer(function ConfirmPasswordScreen() {
  const navigation = useAppNavigation();
  // Comes from the page before and is handed to the store unchanged; the route can't be opened
  // without it.
  const { doc } = useRoute<RouteProp<Routes, 'CONFIRM_PASSWORD'>>().params;
  const { auth, parent, student } = useStores();
  const form = useForm({ password: '', verifyPassword: '' });

  async function create() {
    const { password, verifyPassword } = form.values;
    // The test for an empty password is needed, because two empty fields are equal to each other.
    if (!password || password !== verifyPassword) {
      return refuse('Kestavin School', "Your password doesn't meet the requires.");
    }
    // The school would refuse it only after the current person was signed out.
    if (password.length < 6) return refuse('Kestavin School', strings('password6Char'));
    // Both passwords are the same by now, so it makes no difference which one is sent.
    await parent.createParentAccount(doc, verifyPassword, (arrival) => {
      const open = () => rootNavigation.navigate('CLASSROOM_TAB');
      // `open` is handed on rather than called here, so it is up to `fetchParentProfile` when the
      // tab opens. The lines below are only for the case without an arrival: they clear the login
      // type and the initial route.
      if (arrival) return student.fetchParentProfile(arrival.user.uid, open, arrival.profile);
      void setLoginType(null);
      clearInitialRoute();
    });
  }

  return (
    <ConfirmPasswordView
      language={auth.language}
      form={form}
      busy={parent.loadingCreatingParent || auth.process || student.process || student.loadingProfile}
      onCreate={create}
      onBack={navigation.goBack}
    />
  );
});
