import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { quietly } from '@/foundation/log';
import { holdPhoneUpright } from '@/platform/orientation';
import { useStores } from '@/stores';
import { loadClassroom } from '@/stores/classroom';
import { useAppNavigation } from '@/ui/navigation';
import { firstScreen } from './screen';

const AccountTypeChooser = firstScreen(() => import('@/screens/accounts/AccountTypeChooser'));
const StudentClassroom = firstScreen(() => import('@/screens/classroom/home/StudentClassroom'));
const ParentAccountTab = firstScreen(() => import('@/screens/parent/ParentAccountTab'));
const LecturerClassroom = firstScreen(() => import('@/screens/classroom/home/LecturerClassroom'));

/** Whose classroom it is decides about the page. */
export default observer(function ClassroomTab() {
  const { account, loginType, uid } = useStores().student;
  useFirstLoads(uid);
  if (!account.full_name) return <AccountTypeChooser />;
  if (loginType === 'PARENT') return <ParentAccountTab />;
  if (loginType === 'INSTRUCTOR') return <LecturerClassroom />;
  return <StudentClassroom />;
});

/** What students find here. For everybody else there is nothing to read. */
function useFirstLoads(uid: string | null) {
  const stores = useStores();
  const navigation = useAppNavigation();

  const load = useEffectEvent(() => {
    holdPhoneUpright();
    loadClassroom(stores, navigation);
  });
  // The page may stay open when somebody else signs in: then the sign-in reads what is theirs.
  useEffect(() => load(), []);

  useEffect(() => {
    const { testing } = stores;
    if (!uid) return;
    quietly('placement test', testing.fetchRetakeTest(uid));
    quietly('placement test', testing.fetchTestingInfo(uid));
    return testing.onUnsubscribeRetakeTest;
  }, [stores, uid]);
}
