import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { quietly } from '@/foundation/log';
import { holdPhoneUpright } from '@/platform/orientation';
import { type Stores, useStores } from '@/stores';
import { loadClassroom } from '@/stores/student/classroom';
import { useAppNavigation } from '@/ui/navigation';
import { studentLessons, lecturerLessons } from './ClassTabs';
import { type Fetched, screen } from './screen';

const AccountTypeChooser = screen(() => import('@/screens/accounts/AccountTypeChooser'));
const StudentClassroom = screen(() => import('@/screens/classroom/home/StudentClassroom'));
const ParentAccountTab = screen(() => import('@/screens/parent/ParentAccountTab'));
const LecturerClassroom = screen(() => import('@/screens/classroom/home/LecturerClassroom'));

export const ChildDashboard = screen(() => import('@/screens/parent/ChildDashboard'));

export type Person = Pick<Stores['student'], 'account' | 'loginType'>;

/** The screens on a person's way to a class, in their order. The first one is the content of this tab. */
export function wayToClass({ account, loginType }: Person): readonly [Fetched, ...Fetched[]] {
  if (!account.full_name) return [AccountTypeChooser];
  if (loginType === 'PARENT') return [ParentAccountTab, ChildDashboard];
  if (loginType === 'INSTRUCTOR') return [LecturerClassroom, lecturerLessons];
  return [StudentClassroom, studentLessons];
}

/** The classroom of a student, a lecturer or a parent, or without an account the choice between them. */
export default observer(function ClassroomTab() {
  const { student } = useStores();
  useFirstLoads(student.uid);
  const [Classroom] = wayToClass(student);
  return <Classroom />;
});

/** Reads what students see here. For other accounts there is nothing to read. */
function useFirstLoads(uid: string | null) {
  const stores = useStores();
  const navigation = useAppNavigation();
  const { teacherAccount, parentAccount } = stores.student;
  const isStudent = !teacherAccount && !parentAccount;

  const load = useEffectEvent(() => {
    holdPhoneUpright();
    if (!isStudent) return;
    loadClassroom(stores, navigation);
  });
  // Only once: when another person signs in while this page is open, the sign-in itself reads their data. It begins
  // before the page is first drawn, which would say that there are no classes.
  useLayoutEffect(() => load(), []);

  useEffect(() => {
    const { testing } = stores;
    if (!uid || !isStudent) return;
    quietly('placement test', testing.fetchRetakeTest(uid));
    quietly('placement test', testing.fetchTestingInfo(uid));
    return testing.onUnsubscribeRetakeTest;
  }, [stores, uid, isStudent]);
}
