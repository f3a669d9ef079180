import { getLoginType, getStudentProfile, setLoginType, setNewAnnouncement } from '@/services/appStorage';
import type { StudentProfile } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { cloud, CloudError, school } from '@/platform/cloud/memory';
import { createStores } from '..';
import { accountText } from '../base/failureText';
import { createNavigation, followedOf, put, read, until } from '../testKit';
import type { Done } from './signIn';

const device = {
  model: 'Model',
  brand: 'Brand',
  deviceId: 'device',
  iPAddress: '10.0.0.2',
  osVersion: '14',
  isTablet: false,
  carrier: '',
};
const deviceUser = { ...device, dateLogIn: expect.any(Date) };

/** An account with its profile, made by the school's office. */
async function addPerson(collection: string, id: string, profile: object) {
  const { uid } = school.accounts.signUp(`${id}@school.test`, 'classroom');
  await put({ [`${collection}/${uid}`]: { key: uid, ...profile } });
  return uid;
}

/**
 * Signs in on the form for this kind of account and loads the account, as the page does. Returns who signed in, or why
 * that failed.
 */
const signIn = (loginType: LoginType, id: string, password = 'classroom', { auth, student } = createStores()) =>
  new Promise<string>((resolve) => {
    const hear =
      <Profile>(load: (uid: string, done: () => void, profile?: Profile) => void): Done<Profile> =>
      (arrival, reason) => {
        if (!arrival) return resolve(accountText(reason) && reason ? reason : 'refused');
        const { uid } = arrival.user;
        load(uid, () => resolve(uid), arrival.profile);
      };
    if (loginType === 'STUDENT') {
      const load = hear<StudentProfile>((uid, done, profile) =>
        student.fetchStudentProfile(uid, createNavigation(), done, profile),
      );
      void auth.signInWithEmail(id, password, device, load);
    }
    if (loginType === 'PARENT') {
      void auth.signInWithEmailParent(id, password, device, hear(student.fetchParentProfile));
    }
    if (loginType === 'INSTRUCTOR') {
      void auth.signInWithEmailInstructor(id, password, device, hear(student.fetchTeacherProfile));
    }
  });

const isGuest = async () => /^\w{15}@/.test((await cloud.accounts.currentUser())?.email ?? '');

/** The device is the guest's again, also after a restart, and nothing was written to the profile. */
async function expectGuest(uid: string, collection = 'students') {
  await until(isGuest);
  await createStores().student.signInAnonymous();
  expect([await isGuest(), await getStudentProfile()]).toEqual([true, null]);
  expect(school.presence.read(`status/${uid}`)).toBeNull();
  expect((await read(`${collection}/${uid}`)) ?? {}).not.toHaveProperty('deviceUser');
}

beforeEach(() => createStores().student.signOutWithoutAlert());

test('a student comes in with exactly the id that the school gave them', async () => {
  const uid = await addPerson('students', 'K77', { trx_id: 'K77' });
  await setNewAnnouncement('old');
  for (const [id, password] of [
    ['K77', 'guessed'],
    ['k77', 'classroom'],
    ['nobody', 'classroom'],
    ['with blanks', 'classroom'],
  ]) {
    expect(await signIn('STUDENT', id!, password)).toBe('refused');
    await expectGuest(uid);
  }
  expect(await signIn('STUDENT', 'K77')).toBe(uid);
  expect(await read(`students/${uid}`)).toMatchObject({ deviceUser });
});

test('the right password is not called wrong when the account is closed, or after too many tries', async () => {
  const uid = await addPerson('employees', 'T70', { code: 'T70' });
  school.faults = { ...school.faults, accounts: 'too-many-tries' };
  expect(await signIn('INSTRUCTOR', 'T70')).toBe('too-many-tries');
  school.faults = { ...school.faults, accounts: null };
  school.change({ accounts: { [uid]: { uid, email: 't70@school.test', disabled: true } } });
  expect(await signIn('INSTRUCTOR', 'T70')).toBe('closed');
});

test('after a wrong password the guest has never left', async () => {
  await addPerson('students', 'K76', { trx_id: 'K76' });
  await createStores().student.signInAnonymous();
  const heard: unknown[] = [];
  const release = cloud.accounts.watchUser((user) => heard.push(user?.email));
  await until(() => heard.length > 0);
  await signIn('STUDENT', 'K76', 'guessed');
  await createStores().student.becomeGuest();
  expect(heard).toEqual([expect.stringMatching(/^\w{15}@/)]);
  release();
});

test.each([
  ['PARENT', 'parents', 'phone', '012777001'],
  ['INSTRUCTOR', 'employees', 'code', 'T77'],
] as const)('%s comes in by their %s, on the right form only', async (loginType, collection, field, id) => {
  const uid = await addPerson(collection, id, { [field]: id, full_name: 'Kong Sreypov' });
  expect(await signIn('STUDENT', id)).toBe('refused');
  await expectGuest(uid, collection);

  expect(await signIn(loginType, id)).toBe(uid);
  expect(await read(`${collection}/${uid}`)).toMatchObject({ deviceUser });
  await until(async () => (await getStudentProfile())?.key === uid);
  expect(await getLoginType()).toMatchObject({ loginType });
});

test.each([
  ['STUDENT', 'students', '1077', { trx_id: 1077 }, '1077'],
  ['STUDENT', 'students', '0078', { trx_id: 78 }, '0078'],
  ['STUDENT', 'students', '79', { trx_id: 79 }, '0079'],
  ['STUDENT', 'students', '0080', { trx_id: '80 ' }, '0080'],
  ['STUDENT', 'students', 'K80', { trx_id: ' K80' }, 'K80'],
  ['INSTRUCTOR', 'employees', '77', { code: 77 }, '77'],
  ['PARENT', 'parents', '012777003', { phone: 12777003 }, '12777003'],
  ['PARENT', 'parents', '012777004', { phone: '+855 12 777 004' }, '+855 12 777 004'],
  ['PARENT', 'parents', '12777005', { phone: '12777005' }, '12777005'],
  ['PARENT', 'parents', '12777006', { phone: 12777006 }, '+855 12 777 006'],
  ['PARENT', 'parents', '012777007', { phone: '012 777 007 / 098 765 432' }, '012777007'],
  ['PARENT', 'parents', '012777008', { phone: '012 777 008 098 765 432' }, '012777008'],
  ['PARENT', 'parents', '012777009', { phone: '098 765 432' }, '012777009'],
  ['PARENT', 'parents', '66812345678', { phone: 66812345678 }, '66812345678'],
] as const)('%s whose id the school wrote otherwise: %s %s %j', async (loginType, collection, id, profile, typed) => {
  const uid = await addPerson(collection, id, profile);
  expect(await signIn(loginType, typed, 'guessed')).toBe('refused');
  expect(await signIn(loginType, typed)).toBe(uid);
});

test.each([
  ['STUDENT', 'students', 'K81', { trx_id: 'K81', last_name: 'Sovann', first_name: 'Rithy ' }, 'Sovann Rithy'],
  ['STUDENT', 'students', 'K82', { trx_id: 'K82', full_name: ' ' }, 'K82'],
  ['INSTRUCTOR', 'employees', 'T82', { code: 'T82', khmer_last_name: 'អ៊ុំ', khmer_first_name: 'វាសនា' }, 'អ៊ុំ វាសនា'],
  ['PARENT', 'parents', '012777010', { phone: 12777010, children: null }, '12777010'],
] as const)('%s without a name in %s is no guest: %s', async (loginType, collection, id, profile, name) => {
  const uid = await addPerson(collection, id, { ...profile, key: null });
  const stores = createStores();
  expect(await signIn(loginType, id, 'classroom', stores)).toBe(uid);
  await until(async () => (await getStudentProfile())?.key === uid);
  expect(stores.student.account).toMatchObject({ key: uid, full_name: name });
  expect(stores.student.account.children ?? []).toEqual([]);
});

test('who applied for a placement test comes in by the number of any registration, in small letters too', async () => {
  const uid = await addPerson('students', 'S12', { serial_id: 'S12' });
  const older = await addPerson('students', 'S9', { serial_id: 'S30' });
  await put({ 'testing/old': { key: 'old', serial_id: 'S9 ', student: { key: older } } });
  expect(await signIn('STUDENT', 's12')).toBe(uid);
  expect(await read(`students/${uid}`)).not.toHaveProperty('deviceUser');
  await createStores().student.signOutWithoutAlert();
  expect(await signIn('STUDENT', 's9')).toBe(older);
});

test('a line that breaks after the password was accepted leaves the device to its guest', async () => {
  const uid = await addPerson('students', 'K75', { trx_id: 'K75' });
  await setLoginType({ loginType: 'STUDENT' });
  const accept = cloud.accounts.signIn;
  const breaking = jest.spyOn(cloud.accounts, 'signIn').mockImplementationOnce(async (...account) => {
    const user = await accept(...account);
    await cloud.setLine(false);
    return user;
  });
  expect(await signIn('STUDENT', 'K75')).toBe('offline');
  await until(async () => !(await cloud.accounts.currentUser()));
  breaking.mockRestore();
  await cloud.setLine(true);
  await expectGuest(uid);
});

test('who goes on without waiting is not signed in, and the next sign-in is their own', async () => {
  const uid = await addPerson('students', 'K74', { trx_id: 'K74' });
  const next = await addPerson('employees', 'T79', { code: 'T79' });
  const stores = createStores();
  const { auth, student } = stores;
  const left = signIn('STUDENT', 'K74', 'classroom', stores);
  await auth.cancelSignIn();
  await expectGuest(uid);
  expect([auth.process, student.uid]).toEqual([false, '']);

  void signIn('STUDENT', 'K74', 'classroom', stores);
  void auth.cancelSignIn();
  expect(await signIn('INSTRUCTOR', 'T79', 'classroom', stores)).toBe(next);
  await student.becomeGuest();
  expect(await cloud.accounts.currentUser()).toMatchObject({ uid: next });
  expect(student.account).toMatchObject({ code: 'T79' });
  expect(await Promise.race([left, 'nobody came in'])).toBe('nobody came in');
});

test('nothing stays of somebody who never signed out', async () => {
  const uid = await addPerson('parents', '012777002', { phone: '012777002' });
  const stores = createStores();
  const { student } = stores;
  student.uid = 'former';
  student.gradeSheets = [{ key: 'g', monthKey: 202603 }];
  await cloud.push.subscribe('former');
  expect(await signIn('PARENT', '012777002', 'classroom', stores)).toBe(uid);
  expect(student.gradeSheets).toEqual([]);
  expect(await getLoginType()).toMatchObject({ loginType: 'PARENT' });
  await until(() => school.presence.read('status/former')?.status === 'offline');
  expect(await followedOf('former', uid)).toEqual([uid]);
});

test('a device that is just becoming a guest again does not take the place of who signs in', async () => {
  const uid = await addPerson('students', 'K78', { trx_id: 'K78' });
  const stores = createStores();
  const guest = stores.student.becomeGuest();
  expect(await signIn('STUDENT', 'K78', 'classroom', stores)).toBe(uid);
  await guest;
  expect(await cloud.accounts.currentUser()).toMatchObject({ uid });
});

test('nor does one that tries again while they do', async () => {
  const uid = await addPerson('students', 'K79', { trx_id: 'K79' });
  const stores = createStores();
  jest.useFakeTimers({ doNotFake: ['Date', 'nextTick', 'queueMicrotask', 'setImmediate'] });
  await cloud.setLine(false);
  await stores.student.becomeGuest();
  await cloud.setLine(true);
  const again = jest.spyOn(stores.auth, 'inTurn');

  const entered = signIn('STUDENT', 'K79', 'classroom', stores);
  jest.advanceTimersByTime(5000);
  jest.useRealTimers();
  expect(await entered).toBe(uid);
  await Promise.all(again.mock.results.map(({ value }) => value));
  expect(again.mock.calls.length).toBeGreaterThan(1);
  expect(await cloud.accounts.currentUser()).toMatchObject({ uid });
});

test('without a connection nobody signs in, and the button is free again', async () => {
  await cloud.setLine(false);
  const stores = createStores();
  expect(await signIn('STUDENT', 'K77', 'classroom', stores)).toBe('offline');
  expect(stores.auth.process).toBe(false);
  await cloud.setLine(true);
});

test('a device that the school refuses a guest’s account goes on without one, and people come in', async () => {
  const uid = await addPerson('students', 'K73', { trx_id: 'K73' });
  for (const { id } of (await cloud.find({ collection: 'anonymous' })).documents) school.accounts.delete(id);
  const refused = jest.spyOn(cloud.accounts, 'signUp').mockRejectedValue(new CloudError('too-many-tries'));
  const done = jest.fn();
  await createStores().student.signInAnonymous(done);
  refused.mockRestore();
  expect([done.mock.calls.length, await cloud.accounts.currentUser()]).toEqual([1, null]);
  expect(await signIn('STUDENT', 'K73')).toBe(uid);
});
