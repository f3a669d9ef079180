// No page uses this. It checks a registration for a placement test.
import type { Maybe, TestingRegistration } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef, onlineTestingRef, testingRef } from '@/foundation/refs/testingRefs';
import type { Navigation, To, ViewedFile } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import type { User } from '@/platform/cloud/types';
import { documentIn } from '@/platform/cloud/values';
import { loading, same } from '../base/actions';
import { busyUntilKnown, readDocument, watchList } from '../base/reads';
import type { TestingStore } from './TestingStore';

/** Opens the route at each change of the registration, until it is released. */
export function checkResult(
  testing: TestingStore,
  serialId: string,
  phone: string,
  navigation: Pick<Navigation, 'navigate'>,
  ...route: To
) {
  const watched = watchList(testing.watchers, 'result', testingRef(serialId, phone), ([registration]) => {
    if (!registration) return alert('Check Testing Result', 'invalid Serial number or Phone number.');
    testing.testerInfo = registration;
    navigation.navigate(...route);
  });
  return busyUntilKnown(testing, 'loading', watched);
}

/** Reads this registration and makes it that of the person who is signed in. `done` gets null when there is none. */
export async function fetchTestingAccount(
  testing: TestingStore,
  key: string,
  done: (registration: TestingRegistration | null) => void,
) {
  const { student } = testing.stores;
  const isSame = same(() => student.uid);
  const registration = await loading(testing, 'process', () => readDocument(documentIn(accountTestingRef(), key)));
  if (!isSame()) return;
  testing.testingAccount = student.testingAccount = registration;
  done(registration);
}

export const fetchStudentProfile = (
  testing: TestingStore,
  { uid }: Pick<User, 'uid'>,
  done: (profile: TestingStore['studentProfile']) => void,
) =>
  loading(testing, 'loading', async (isCurrent) => {
    const profile = await readDocument(documentIn(studentProfileRef(), uid));
    if (!isCurrent()) return;
    testing.studentProfile = profile;
    done(profile);
  });

/** Watches the payment of a test, until it is released. */
export function fetchTestingPayment(testing: TestingStore, id: string) {
  testing.process = true;
  return testing.watchers.hold('payment', () =>
    cloud.watch(documentIn(onlineTestingRef(), id), ({ fields }) => {
      testing.testingOnlineProfile = fields;
      testing.process = false;
    }),
  );
}

export function fetchRegisterType(testing: TestingStore, value: unknown) {
  testing.registerType = value;
}

export function reset(testing: TestingStore) {
  testing.testerInfo = [];
}

export const onViewImage = (data: readonly ViewedFile[], index: number, navigation: Maybe<Navigation>) =>
  navigation?.navigate('VIEW_BIG_IMAGE', { data, index });

export function setIsDEZTest(testing: TestingStore, flag: boolean) {
  testing.isDEZTesting = flag;
}

export function setIsIEPTest(testing: TestingStore, flag: boolean) {
  testing.isIEPTesting = flag;
}
