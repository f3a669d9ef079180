import type { LoginTypeRecord } from '@/foundation/appConfig';
import { strings } from '@/foundation/translator';
import type { CloudErrorCode } from '@/platform/cloud';
import { deviceInfo } from '@/platform/device';
import { network } from '@/platform/network';
import { clearInitialRoute, setLoginType } from '@/services/appStorage';
import type { Stores } from '@/stores';
import { accountText } from '@/stores/base/failureText';
import { loadClassroom } from '@/stores/student/classroom';
import { rootNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';

/** What the school stores about the device of the last sign-in. */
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

interface Page {
  readonly isOpen: () => boolean;
  /** Called as soon as the account can be shown. */
  readonly leave: () => void;
}

/** Signs in to an account of this type and loads it. */
export async function signIn(
  stores: Stores,
  type: LoginTypeRecord,
  { id: typed, password }: Form,
  { isOpen, leave }: Page,
): Promise<void> {
  const { auth, student } = stores;
  const { loginType, label = '' } = type;
  // No id has blanks, but phones put one behind a word, and people put some into a phone number.
  const id = typed.replace(/\s/g, '');

  function turnAway(reason?: CloudErrorCode) {
    if (loginType !== 'STUDENT') {
      clearInitialRoute();
      void setLoginType(null);
    }
    // A busy account service has said nothing of the password.
    refuse(label, accountText(reason) ?? strings(reason === 'unknown' ? 'wentWrong' : 'invalidAccount'));
  }
  const device = await readDevice();
  if (!isOpen()) return;
  if (!id || !password) return refuse(label, strings('invalidAccount'));

  student.routeLogin = true;
  switch (loginType) {
    case 'INSTRUCTOR':
      return auth.signInWithEmailInstructor(id, password, device, (arrival, reason) => {
        if (!arrival) return turnAway(reason);
        student.fetchTeacherProfile(arrival.user.uid, leave, arrival.profile);
      });
    case 'PARENT':
      return auth.signInWithEmailParent(id, password, device, (arrival, reason) => {
        if (!arrival) return turnAway(reason);
        student.fetchParentProfile(arrival.user.uid, leave, arrival.profile);
      });
    default:
      return auth.signInWithEmail(id, password, device, (arrival, reason) => {
        if (!arrival) return turnAway(reason);
        const load = () => {
          loadClassroom(stores, rootNavigation);
          leave();
        };
        // The root navigation, since the store still uses it when this page is closed.
        student.fetchStudentProfile(arrival.user.uid, rootNavigation, load, arrival.profile);
      });
  }
}
