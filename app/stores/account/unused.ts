// No page uses this.
import type { Account } from '@/foundation/records';
import { type Navigation, switchRoute } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { cloud, type SocialCredential, type User } from '@/platform/cloud';
import { getLoginType, getStudentProfile, setInitialRoute } from '@/services/appStorage';
import { durationLeft } from '@/services/durationLeft';
import { updateOnUser } from '@/services/presence';
import { failureText } from '../base/failureText';
import type { AuthStore } from './AuthStore';
import type { Done } from './signIn';
import { hasSubjects, minutesOf } from '../placementTest/parts';
import type { StudentStore } from '../student/StudentStore';

export function loginWithSocialMedia(auth: AuthStore, credential: SocialCredential, done: Done): Promise<void> {
  setInitialRoute('PARENT_MAIN_TAB');
  return auth.attempt(done, async () => {
    const { user } = await auth.inTurn(() => cloud.accounts.signInWith(credential));
    return { user };
  });
}

export function signOut(auth: AuthStore, navigation: Navigation) {
  return signOutWithoutNavigation(auth, () => navigation.reset(switchRoute('WELCOME')));
}

export async function signOutWithoutNavigation(auth: AuthStore, done?: () => void): Promise<void> {
  const { outbox, student } = auth.stores;
  await outbox.finish();
  try {
    if (await student.endVisit(() => void auth.visit++)) done?.();
  } catch (error) {
    alert('Error', failureText(error));
  }
}

export function cloneProfile() {}

/** Seconds left of the running placement test, by the school's clock. */
export async function fetchPlacementTestDuration(student: StudentStore, uid: string): Promise<number | null> {
  const { placementTest: marker, stores } = student;
  if (!marker?.startDate) return null;
  await stores.testing.fetchTestingEnvironment();
  return durationLeft(uid, marker.startDate, minutesOf(stores.testing.testingOption, hasSubjects(marker)));
}

export async function fetchEnvironmentNoNavigation(student: StudentStore, record: (Partial<User> & Account) | null) {
  student.uid = record?.uid ?? record?.key ?? null;
  student.user = record?.uid ? { email: '', ...record, uid: record.uid } : null;
  student.becomes((await getLoginType())?.loginType ?? null);
  const profile = await getStudentProfile();
  student.account = profile?.key === student.uid ? (profile ?? {}) : {};
  if (record?.uid) updateOnUser(record.uid);
  await student.fetchConfig();
  student.fillPeriods();
  student.routeLogin = true;
}
