import { observer } from 'mobx-react-lite';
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
  const form = useForm({ phoneNumber: account.mobile_phone ?? '', email: account.email ?? '' });

  async function save() {
    const { phoneNumber, email } = form.values;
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
      form={form}
      uploading={lecturer.loadingChangePhoto}
      saving={lecturer.loadingUpdateProfile}
      onChangePhoto={() => void lecturer.onChagePhoto(uid, student.showPhoto)}
      onSave={save}
      onBack={navigation.goBack}
    />
  );
});
