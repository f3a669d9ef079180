/*
 * Feeds the profile page from the student store, which holds the signed-in account for parents and
 * lecturers too. The login type only decides which store uploads a new photo and reports its
 * progress. Without an account key an empty page with a working back button is shown instead.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { ProfileView } from './ProfileView';

export default observer(function ProfileScreen() {
  const navigation = useAppNavigation();
  const { auth, parent, student } = useStores();
  const lecturer = useLecturerStore();
  const [showQr, setShowQr] = useState(false);
  const { account, loginType, uid } = student;
  // This early return must stay below the hooks, since React needs them to run in the same order
  // on each render.
  if (!account.key) {
    return (
      <Page
        bar={<TitleHeaderBar title={strings('personalInfo')} language={auth.language} goBack={navigation.goBack} />}
      >
        <EmptyState />
      </Page>
    );
  }

  const { loadingChangePhoto } = { STUDENT: student, PARENT: parent, INSTRUCTOR: lecturer }[loginType ?? 'STUDENT'];
  // Picks the store by the same rule as loadingChangePhoto above, with student as the fallback. If
  // the two differ, the spinner follows the wrong upload.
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
