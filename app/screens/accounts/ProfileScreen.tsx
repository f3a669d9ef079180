import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { ProfileView } from './ProfileView';

export default observer(function ProfileScreen() {
  const navigation = useAppNavigation();
  const { auth, parent, student } = useStores();
  const lecturer = useLecturerStore();
  const [showQr, setShowQr] = useState(false);
  const { account, loginType, uid } = student;
  if (!account.key) return null;

  const { loadingChangePhoto } = { STUDENT: student, PARENT: parent, INSTRUCTOR: lecturer }[loginType ?? 'STUDENT'];
  const changePhoto = () => {
    if (loginType === 'PARENT') return parent.onChagePhoto(uid, student.showPhoto);
    if (loginType === 'INSTRUCTOR') return lecturer.onChagePhoto(uid, student.showPhoto);
    return student.onChagePhoto();
  };
  return (
    <ProfileView
      account={account}
      isParent={student.parentAccount}
      language={auth.language}
      uploading={loadingChangePhoto}
      showQr={showQr}
      onShowQr={setShowQr}
      onChangePhoto={() => void changePhoto()}
      onChangePassword={() => navigation.navigate('CHANGE_PASSWORD')}
      onBack={navigation.goBack}
    />
  );
});
