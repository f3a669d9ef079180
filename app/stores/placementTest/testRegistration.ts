import { ageFromDateOfBirthday } from '@/foundation/appHelpers';
import { generate_trx_id } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { TestingRegistrationInput } from '@/foundation/records';
import { configRef, createId, studentAccountRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { registeredRef } from '@/foundation/refs/registeredRef';
import { accountTestingRef, testingOptionRef } from '@/foundation/refs/testingRefs';
import type { Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, CloudError, failedWith, type User, type Write } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { documentIn, increment, SERVER_TIME } from '@/platform/cloud/values';
import { updateOnDisconnect, updateOnUser } from '@/services/presence';
import { settings } from '@/settings';
import { once } from '../base/actions';
import { newRegistration, newStudent, newStudentAccount, uniqueCodeOf } from './applicantRecords';
import { discardAccount, openAccount } from '../account/newAccount';
import { retryWhenOnline } from '../base/reads';
import type { Stores } from '../registry';

/** Years until a person may register again. */
const PAUSE = 2;
/**
 * Milliseconds to wait for the new status. On a slow connection, others may still see the former person online for a
 * while.
 */
const PATIENCE = 1000;

/** Gets the key of the new registration, or an empty text if there is none. */
type Done = (isRegistered: boolean, testKey: string) => void;

const profileOf = ({ uid }: User) => documentIn(studentProfileRef(), uid);

/**
 * Asks the server, since the device's copies may be old. An old counter would give an id that is taken, and an unknown
 * registration would allow a second one.
 */
async function ask(form: TestingRegistrationInput) {
  const [environment, options, registered] = await Promise.all([
    cloud.get(configRef(), 'server'),
    cloud.get(testingOptionRef(), 'server'),
    cloud.get(registeredRef(uniqueCodeOf(form)), 'server'),
  ]);
  return { environment: environment.fields, options: options.fields ?? {}, last: registered.fields?.create_date };
}

/** The id whose account already existed at the last try. */
let takenId: string | undefined;

/**
 * If the account for this id exists, another device may be registering with it at this moment. So the first try fails.
 * Only if the next try gets the same id, it is an account that was left over.
 */
async function openApplicantAccount(serialId: string) {
  try {
    const email = `${serialId}${settings.mailDomain}`;
    return await openAccount(email, settings.testingPassword, profileOf, takenId === serialId);
  } catch (error) {
    if (failedWith('email-in-use', error)) takenId = serialId;
    throw error;
  }
}

/**
 * Sends the registration. Without a connection it waits for one and tries again, unless the first try had arrived and
 * only its answer was lost.
 */
async function sendWhenOnline(user: User, testKey: string, ...writes: readonly Write[]) {
  let isSecond = false;
  const send = async () => {
    const profile = isSecond ? (await cloud.get(profileOf(user), 'server')).fields : null;
    if (profile?.recent_test_key === testKey) return;
    // Another device has continued with this account, since it had no profile yet.
    if (profile) throw new CloudError('unknown');
    isSecond = true;
    await cloud.send(...writes);
  };
  await retryWhenOnline(send, () => true);
}

/** After a failure: the former person stays signed in, unless a new account has already replaced theirs. */
async function restoreAccount({ student }: Stores, before: User | null) {
  const present = await cloud.accounts.currentUser();
  if (present && present.uid === before?.uid) return updateOnUser(student.uid);
  if (student.uid) return student.leaveAccount();
  await student.returnToGuest();
}

async function register(stores: Stores, form: TestingRegistrationInput, navigation: Navigation) {
  const { auth, student, testing } = stores;
  if (!settings.testingPassword) throw new CloudError('denied');
  const { environment, options, last } = await ask(form);
  if (last && ageFromDateOfBirthday(last) < PAUSE) {
    alert('', strings('alreadyRegisterTest'));
    return undefined;
  }
  testing.testingOption = options;
  testing.recogniseTest(form.program);
  const hasSubjects = testing.isDEZTesting || testing.isIEPTesting;
  const period = (form.program.programOption?.key === 1 ? environment?.year : environment?.term) ?? null;
  const [testKey, serialId] = [createId(), generate_trx_id(options)];

  const former = student.uid;
  return auth.inTurn(async () => {
    // Before the new account signs in, since the server only lets people change their own status.
    await withPatience(updateOnDisconnect(former), () => {}, PATIENCE);
    const { user, isNew } = await openApplicantAccount(serialId);
    const ids = { uid: user.uid, testKey, serialId };
    const profile = newStudent(form, ids);
    const registration = newRegistration(form, profile, ids, {
      price: options.testing_fee ?? null,
      hasSubjects,
      period,
    });
    const dates = { admission_date: SERVER_TIME, create_date: SERVER_TIME };
    await sendWhenOnline(
      user,
      testKey,
      { set: testingOptionRef(), fields: { serial_number: increment(1) }, merge: true },
      { set: profileOf(user), fields: profile },
      { set: documentIn(accountTestingRef(), testKey), fields: { ...registration, ...dates } },
      { set: documentIn(studentAccountRef(), user.uid), fields: newStudentAccount(profile) },
    ).catch((error) => discardAccount(error, isNew));

    // Only a person's open pages have to be closed, not a guest's.
    await student.forgetVisit(former ? () => void auth.visit++ : undefined);
    testing.testingAccount = student.testingAccount = registration;
    await student.enterAsStudent(profile, navigation);
    return testKey;
  });
}

/**
 * Registers a person for a placement test and signs this device in with their new account. A person who registered not
 * long ago is told so, and `done` is not called.
 */
export async function registerOnlineTesting(
  stores: Stores,
  form: TestingRegistrationInput,
  navigation: Navigation,
  done: Done,
) {
  const before = await cloud.accounts.currentUser();
  const testKey = await once(stores.testing, 'process', () =>
    register(stores, form, navigation).catch(async (error) => {
      logFailure('registration', error);
      await restoreAccount(stores, before);
      return '';
    }),
  );
  if (testKey !== undefined) done(!!testKey, testKey);
}
