import type { LoginTypeRecord } from '@/foundation/appConfig';
import { clearInitialRoute, setLoginType } from '@/services/appStorage';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { User } from '@/platform/cloud';
import { deviceInfo } from '@/platform/device';
import { network } from '@/platform/network';
import type { Stores } from '@/stores';
import { loadClassroom } from '@/stores/classroom';
import { rootNavigation } from '@/ui/navigation';

/** What the school keeps about the device of the last sign-in. */
async function readDevice() {
  const iPAddress = await network.ipAddress();
  const carrier = await network.carrier();
  const { model, brand, deviceId, osVersion, isTablet } = await deviceInfo();
  return { model, brand, deviceId, iPAddress, osVersion, isTablet, carrier };
}

interface Form {
  readonly id: string;
  readonly password: string;
}

/** Signs in to an account of this type and loads it. `leave` is called once it can be shown. */
export async function signIn(stores: Stores, type: LoginTypeRecord, { id, password }: Form, leave: () => void) {
  const { auth, student } = stores;
  const { loginType, TEXT, label = '' } = type;
  const refuse = () => alert(label, strings('invalidAccount'));

  async function enterAsStudent(user: User | null) {
    if (!user) return refuse();
    await setLoginType({ loginType, TEXT });
    // The store goes on using the navigation when this page has long been closed.
    student.fetchStudentProfile(user.uid, rootNavigation, () => {
      loadClassroom(stores, rootNavigation);
      leave();
    });
  }

  const enterAs = (fetchProfile: (uid: string, done: () => void) => void) => (user: User | null) => {
    if (user) return fetchProfile(user.uid, leave);
    clearInitialRoute();
    void setLoginType(null);
    refuse();
  };

  const device = await readDevice();
  if (!id || !password) return refuse();
  student.routeLogin = true;
  switch (loginType) {
    case 'INSTRUCTOR':
      return auth.signInWithEmailInstructor(id, password, device, enterAs(student.fetchTeacherProfile));
    case 'PARENT':
      return auth.signInWithEmailParent(id, password, device, enterAs(student.fetchParentProfile));
    default:
      return auth.signInWithEmail(id, password, device, enterAsStudent);
  }
}
