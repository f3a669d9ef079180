import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { quietly } from '@/foundation/log';
import { holdPhoneUpright } from '@/platform/orientation';
import { useStores } from '@/stores';
import { loadClassroom } from '@/stores/student/classroom';
import { useAppNavigation } from '@/ui/navigation';
import { firstScreen } from './screen';

const AccountTypeChooser = firstScreen(() => import('@/screens/accounts/AccountTypeChooser'));
const StudentClassroom = firstScreen(() => import('@/screens/classroom/home/StudentClassroom'));
const ParentAccountTab = firstScreen(() => import('@/screens/parent/ParentAccountTab'));
const LecturerClassroom = firstScreen(() => import('@/screens/classroom/home/LecturerClassroom'));

/** The classroom of a student, a lecturer or a parent, or without an account the choice between them. */
export default observer(function ClassroomTab() {
  const { account, loginType, uid } = useStores().student;
  useFirstLoads(uid);
  if (!account.full_name) return <AccountTypeChooser />;
  if (loginType === 'PARENT') return <ParentAccountTab />;
  if (loginType === 'INSTRUCTOR') return <LecturerClassroom />;
  return <StudentClassroom />;
});

/** Reads what students see here. For other accounts there is nothing to read. */
function useFirstLoads(uid: string | null) {
  const stores = useStores();
  const navigation = useAppNavigation();

  const load = useEffectEvent(() => {
    holdPhoneUpright();
    loadClassroom(stores, navigation);
  });
  // Only once: when another person signs in while this page is open, the sign-in itself reads their data.
  useEffect(() => load(), []);

  useEffect(() => {
    const { testing } = stores;
    if (!uid) return;
    quietly('placement test', testing.fetchRetakeTest(uid));
    quietly('placement test', testing.fetchTestingInfo(uid));
    return testing.onUnsubscribeRetakeTest;
  }, [stores, uid]);
}
