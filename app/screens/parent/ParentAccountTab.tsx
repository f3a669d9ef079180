import { observer } from 'mobx-react-lite';
import { isOrva } from '@/foundation/schoolFlavours';
import { useStores } from '@/stores';
import { useAppNavigation, useWhenCovered } from '@/ui/navigation';
import { ParentAccountView } from './ParentAccountView';

export default observer(function ParentAccountTab() {
  const { auth, messaging, parent, student } = useStores();
  const navigation = useAppNavigation();
  const { account } = student;
  // On a slow connection, the child's page would open over whatever the parent has gone on to.
  useWhenCovered(parent.stopSelecting);
  const changePhoto = () =>
    parent.onChagePhoto(student.uid, (fileUrl) => {
      student.account = { ...student.account, fileUrl };
    });
  return (
    <ParentAccountView
      account={account}
      language={auth.language}
      isChangingPhoto={parent.loadingChangePhoto}
      onChangePhoto={changePhoto}
      onScan={() => navigation.navigate('SCAN_CHILDREN')}
      onChildren={() => navigation.navigate('ADD_CHILDREN')}
      onProfile={() => navigation.navigate('PROFILE')}
      onPermissions={parent.stopSelecting}
      onPermission={(child) => navigation.navigate('LIST_PERMISSION', { child })}
      onGrades={(child) =>
        isOrva
          ? parent.onSelectedChildCheckGradeByTranscript(child, navigation)
          : parent.onSelectedChildCheckGrade(child, navigation)
      }
      onContinue={(child) => parent.onSelectedChild(child, navigation)}
      onFollow={(child, batch) => messaging.subscribeTopics(child.key, [batch, child])}
    />
  );
});
