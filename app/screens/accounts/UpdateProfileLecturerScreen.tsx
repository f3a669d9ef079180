import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { UpdateProfileLecturerView } from './UpdateProfileLecturerView';

export default observer(function UpdateProfileLecturerScreen() {
  const navigation = useAppNavigation();
  const { auth, lecturer, student } = useStores();
  const { account, uid } = student;
  const [phoneNumber, setPhoneNumber] = useState(account.mobile_phone ?? '');
  const [email, setEmail] = useState(account.email ?? '');

  async function save() {
    if (!phoneNumber.trim() || !email.trim()) return refuse(strings('fieldIsRequired'));
    await lecturer.updateProfile(phoneNumber, email, uid, (written) => {
      if (written === 'saved') alert(strings('success'));
      else alert(strings('notSentYet'), strings('sentWithLine'));
      navigation.goBack();
    });
  }

  return (
    <UpdateProfileLecturerView
      account={account}
      language={auth.language}
      phoneNumber={phoneNumber}
      email={email}
      uploading={lecturer.loadingChangePhoto}
      saving={lecturer.loadingUpdateProfile}
      onPhoneNumber={setPhoneNumber}
      onEmail={setEmail}
      onChangePhoto={() => void lecturer.onChagePhoto(uid, student.showPhoto)}
      onSave={save}
      onBack={navigation.goBack}
    />
  );
});
