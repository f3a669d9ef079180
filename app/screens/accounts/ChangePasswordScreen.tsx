import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { goToFirstEmpty } from '@/ui/refuse';
import { ChangePasswordView, type Errors, type Fields } from './ChangePasswordView';

const names = ['currentPassword', 'password', 'confirm'] as const;

export default observer(function ChangePasswordScreen() {
  const navigation = useAppNavigation();
  const { auth } = useStores();
  const [fields, setFields] = useState<Fields>({ currentPassword: '', password: '', confirm: '' });
  const [errors, setErrors] = useState<Errors>({});

  async function change() {
    const empty = names.filter((name) => !fields[name]);
    setErrors(Object.fromEntries(empty.map((name) => [name, strings('thisFieldMustBeFilled')])));
    if (empty.length) return goToFirstEmpty();
    const { currentPassword, password, confirm } = fields;
    if (password.length < 6) return alert(strings('invalidPassword'), strings('password6Char'));
    if (password !== confirm) return alert(strings('invalidPassword'), strings('passwordDoseNotMatch'));
    await auth.changePassword(currentPassword, password, navigation);
  }

  return (
    <ChangePasswordView
      language={auth.language}
      fields={fields}
      errors={errors}
      busy={auth.process}
      onField={(name, text) => setFields({ ...fields, [name]: text })}
      onFocus={(name) => setErrors(({ [name]: _seen, ...others }) => others)}
      onChange={change}
      onBack={navigation.goBack}
    />
  );
});
