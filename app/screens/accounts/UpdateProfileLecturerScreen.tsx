/*
 * Lets a lecturer change the phone number and email of the account, and the photo apart from them.
 * The starting values are kept beside the form, so that saving can send only what differs. The
 * store reports back through a callback, which closes the page.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { asText } from '@/foundation/html/markup';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { useForm } from '@/ui/useForm';
import { UpdateProfileLecturerView } from './UpdateProfileLecturerView';

export default observer(function UpdateProfileLecturerScreen() {
  const navigation = useAppNavigation();
  const { auth, student } = useStores();
  const lecturer = useLecturerStore();
  const { account, uid } = student;
  // Frozen at the first render. If it followed the account, a change arriving from elsewhere would
  // make an untouched field look edited.
  const [before] = useState({ phoneNumber: asText(account.mobile_phone), email: asText(account.email) });
  const form = useForm(before, 'UPDATE_PROFILE_LECTURER');
  // A field that the lecturer left alone may have been changed on another device since.
  const changed = (name: keyof typeof before) => (form.values[name] === before[name] ? undefined : form.values[name]);

  // Both fields must hold more than blanks, even if just one was edited. With only the email
  // changed, the store gets undefined for the phone and the new text for the email.
  async function save() {
    const { phoneNumber, email } = form.values;
    if (!phoneNumber.trim() || !email.trim()) return refuse(strings('fieldIsRequired'));
    await lecturer.updateProfile(changed('phoneNumber'), changed('email'), uid, ({ isWaiting }) => {
      if (isWaiting) alert(strings('notSentYet'), strings('sentWithLine'));
      else alert(strings('success'));
      // Leaves after either message, since a change that still waits to be sent needs nothing more
      // from this page.
      navigation.goBack();
    });
  }

  return (
    <UpdateProfileLecturerView
      account={account}
      language={auth.language}
      form={form}
      uploading={lecturer.loadingChangePhoto}
      saving={lecturer.loadingUpdateProfile}
      onChangePhoto={() => void lecturer.onChagePhoto(uid, student.showPhoto)}
      onSave={save}
      onBack={navigation.goBack}
    />
  );
});
