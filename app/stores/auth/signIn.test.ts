import { getLoginType, getStudentProfile, setNewAnnouncement } from '@/services/appStorage';
import type { User } from '@/platform/cloud';
import { cloud, school } from '@/platform/cloud/memory';
import { createStores } from '..';
import { followedOf, put, read, until } from '../testing';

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

type Way = 'signInWithEmail' | 'signInWithEmailParent' | 'signInWithEmailInstructor';
const signIn = (way: Way, id: string, password = 'classroom') =>
  new Promise<User | null>((done) => void createStores().auth[way](id, password, device, done));

test('a student signs in with exactly the id that the school gave them', async () => {
  const uid = await addPerson('students', 'K77', { trx_id: 'K77' });
  await setNewAnnouncement('old');
  expect(await signIn('signInWithEmail', 'K77', 'guessed')).toBeNull();
  expect(await signIn('signInWithEmail', 'k77')).toBeNull();
  expect(await read(`students/${uid}`)).not.toHaveProperty('deviceUser');

  expect(await signIn('signInWithEmail', 'K77')).toMatchObject({ uid });
  expect(await read(`students/${uid}`)).toMatchObject({ deviceUser });
});

test('who applied for a placement test may type the letter of the id small', async () => {
  const uid = await addPerson('testing', 'S12', { serial_id: 'S12' });
  expect(await signIn('signInWithEmail', 's12')).toMatchObject({ uid });
  expect(await read(`testing/${uid}`)).not.toHaveProperty('deviceUser');
});

test.each([
  ['signInWithEmailParent', 'parents', 'phone', '012777001', 'PARENT'],
  ['signInWithEmailInstructor', 'employees', 'code', 'T77', 'INSTRUCTOR'],
] as const)('%s finds %s by their %s', async (way, collection, field, id, loginType) => {
  const uid = await addPerson(collection, id, { [field]: id, full_name: 'Kong Sreypov' });
  expect(await signIn(way, id)).toMatchObject({ uid });
  expect(await read(`${collection}/${uid}`)).toMatchObject({ deviceUser });
  expect(await getLoginType()).toMatchObject({ loginType });
  if (loginType === 'PARENT') expect(await getStudentProfile()).toMatchObject({ key: uid, id: uid });
});

test('nothing stays of somebody who never signed out', async () => {
  const uid = await addPerson('parents', '012777002', { phone: '012777002' });
  const { auth, student } = createStores();
  student.uid = 'former';
  student.gradeSheets = [{ key: 'g', monthKey: 202603 }];
  await cloud.push.subscribe('former');
  await new Promise((done) => void auth.signInWithEmailParent('012777002', 'classroom', device, done));
  expect(student.gradeSheets).toEqual([]);
  expect(await getLoginType()).toMatchObject({ loginType: 'PARENT' });
  await until(() => school.presence.read('status/former')?.status === 'offline');
  expect(await followedOf('former', uid)).toEqual([uid]);
});

test('a device that is just becoming a guest again does not take the place of who signs in', async () => {
  const uid = await addPerson('students', 'K78', { trx_id: 'K78' });
  await cloud.accounts.signOut();
  const { auth, student } = createStores();
  const guest = student.becomeGuest();
  await new Promise((done) => void auth.signInWithEmail('K78', 'classroom', device, done));
  await guest;
  expect(await cloud.accounts.currentUser()).toMatchObject({ uid });
});

test('nor does one that tries again while they do', async () => {
  const uid = await addPerson('students', 'K79', { trx_id: 'K79' });
  await cloud.accounts.signOut();
  const { auth, student } = createStores();
  jest.useFakeTimers({ doNotFake: ['Date', 'nextTick', 'queueMicrotask', 'setImmediate'] });
  await cloud.setLine(false);
  await student.becomeGuest();
  await cloud.setLine(true);

  const arrival = student.guestArrival;
  const entered = new Promise((done) => void auth.signInWithEmail('K79', 'classroom', device, done));
  jest.advanceTimersByTime(5000);
  jest.useRealTimers();
  expect(student.guestArrival).toBe(arrival);
  await entered;
  expect(await cloud.accounts.currentUser()).toMatchObject({ uid });
});

test('without a connection nobody signs in, and the button is free again', async () => {
  await cloud.setLine(false);
  const { auth } = createStores();
  expect(await new Promise((done) => void auth.signInWithEmail('K77', 'classroom', device, done))).toBeNull();
  expect(auth.process).toBe(false);
  await cloud.setLine(true);
});
