/*
 * Holds the three typed passwords and checks them before the store is asked to change anything.
 * Each failed check ends `change`, so a person sees one complaint at a time. The view gets the
 * form and the store's busy flag, and calls back into `change`.
 */
import { observer } from 'mobx-react-lite';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { goToFirstEmpty } from '@/ui/refuse';
import { useForm } from '@/ui/useForm';
import { ChangePasswordView } from './ChangePasswordView';

const names = ['currentPassword', 'password', 'confirm'] as const;

export default observer(function ChangePasswordScreen() {
  const navigation = useAppNavigation();
  const { auth } = useStores();
  const form = useForm({ currentPassword: '', password: '', confirm: '' });

  async function change() {
    const empty = names.filter((name) => !form.values[name]);
    // With only `confirm` empty this marks { confirm: text }; with nothing empty it passes an
    // empty object.
    form.mark(Object.fromEntries(empty.map((name) => [name, strings('thisFieldMustBeFilled')])));
    if (empty.length) return goToFirstEmpty();
    const { currentPassword, password, confirm } = form.values;
    // The length comes before the comparison: '12345' typed twice is refused as too short,
    // although both match.
    if (password.length < 6) return alert(strings('invalidPassword'), strings('password6Char'));
    if (password !== confirm) return alert(strings('invalidPassword'), strings('passwordDoseNotMatch'));
    await auth.changePassword(currentPassword, password, navigation);
  }

  return (
    <ChangePasswordView
      language={auth.language}
      form={form}
      busy={auth.process}
      onChange={change}
      onBack={navigation.goBack}
    />
  );
});
