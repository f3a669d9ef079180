import dayjs from 'dayjs';
import type { TestingRegistrationInput } from '@/foundation/records';
import { GenderList } from '@/foundation/tables/testingTables';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { getLoginType, getStudentProfile } from '@/services/appStorage';
import { createStores, type Stores } from '..';
import { uniqueCodeOf } from './applicantRecords';
import { registerOnlineTesting } from './testRegistration';
import { createNavigation, createStudent, list, put, read, until } from '../testKit';

const gep = { key: 'gep', name: 'General English (GEP)', programOption: { key: 2 } };
const dez = { key: 'dez', name: 'Khmer School (DEZ)', programOption: { key: 1 } };

let people = 0;
const formOf = (changes: Partial<TestingRegistrationInput> = {}): TestingRegistrationInput => ({
  firstName: 'DARA',
  lastName: `SOK ${++people}`,
  khFirstName: 'តារា',
  khLastName: 'សុខ',
  gender: GenderList[0],
  phoneNumber: '123456789',
  birthDate: '2010-01-01',
  remark: '',
  campus: { key: 'jasmine', name: 'Jasmine Campus', khName: 'សាខាម្លិះ' },
  program: gep,
  level: null,
  shift: { key: 'morning', name: 'Morning' },
  ...changes,
});

async function register(form: TestingRegistrationInput, stores: Stores = createStores()) {
  const done = jest.fn();
  await registerOnlineTesting(stores, form, createNavigation(), done);
  return done.mock.calls[0] as [boolean, string] | undefined;
}

const userName = async () => (await cloud.accounts.currentUser())?.email.split('@')[0];
const counter = async () => (await read('testing_options/general'))?.serial_number;
const setCounter = (serial_number: number) =>
  put({ 'testing_options/general': { serial_number, testing_fee: 5, test_DEZ: { key: 'dez' } } });

beforeEach(async () => {
  clearAlerts();
  await put({
    'stores/lrd_school/academic_environment/academic_environment': {
      year: { key: 'year', name: '2026' },
      term: { key: 'term', name: 'Term 1' },
    },
  });
});

test('an applicant gets an id, an account and a registration, and the device is theirs', async () => {
  await setCounter(0);
  const stores = createStores();
  const form = formOf({ lastName: 'SOK' });
  const [isRegistered, key] = (await register(form, stores))!;
  expect(isRegistered).toBe(true);
  expect(await userName()).toBe('s1');
  expect(await counter()).toBe(1);

  const midnight = new Date(2010, 0, 1);
  const { uid } = (await cloud.accounts.currentUser())!;
  expect(await read(`testing/${key}`)).toMatchObject({
    serial_id: 'S1',
    full_name: 'SOK DARA',
    mobile_phone: '0123456789',
    price: 5,
    subject_type: null,
    unique_code: `darasok${midnight.getTime()}male`,
    dob: midnight,
    isPaid: { key: 2 },
    noTakeTest: false,
    admission_term: { key: 'term' },
    student: { key: uid, full_name: 'SOK DARA' },
  });
  const profile = { key: uid, recent_test_key: key, mobile_phone: '123456789', dobKey: 20100101, pob: null };
  expect(await read(`students/${uid}`)).toMatchObject(profile);
  expect(await read(`student_accounts/${uid}`)).toMatchObject({ displayName: 'SOK DARA', phone: '123456789' });
  expect(stores.student).toMatchObject({ uid, loginType: 'STUDENT', testingAccount: { key } });
  expect(await getLoginType()).toMatchObject({ loginType: 'STUDENT' });
  expect(await getStudentProfile()).toMatchObject(profile);
});

test('a DEZ test begins with Khmer, and a child under 6 takes none', async () => {
  await setCounter(10);
  const birthDate = dayjs().subtract(6, 'year').add(1, 'day').format('YYYY-MM-DD');
  const level = { key: 'grade_1', gradeKey: 'g1', name: 'Grade 1' };
  const phoneNumber = '+85512345678';
  const [, key] = (await register(formOf({ program: dez, level, birthDate, phoneNumber })))!;
  expect(await read(`testing/${key}`)).toMatchObject({
    mobile_phone: '012345678',
    subject_type: { key: 1 },
    programLevel: level,
    gradeKey: 'g1',
    age: 5,
    noTakeTest: true,
    admission_term: { key: 'year' },
  });
});

test('the same person can register again after two years', async () => {
  await setCounter(20);
  const form = formOf();
  const [, key] = (await register(form))!;
  const again = { ...form, firstName: 'Dara', lastName: form.lastName.toLowerCase() };
  const registeredAt = async (date: dayjs.Dayjs) =>
    put({ [`testing/${key}`]: { ...(await read(`testing/${key}`)), create_date: date.toDate() } });

  await registeredAt(dayjs().subtract(23, 'month'));
  expect(await register(again)).toBeUndefined();
  expect(shownAlerts).toEqual([{ title: '', text: 'You have already registered placement test.' }]);
  expect(await counter()).toBe(21);

  await registeredAt(dayjs().subtract(2, 'year').subtract(1, 'day'));
  expect((await register(again))?.[0]).toBe(true);
  expect(await userName()).toBe('s22');
});

test('nobody registers whom the office has registered already', async () => {
  const form = formOf();
  await put({ 'testing/by_office': { unique_code: uniqueCodeOf(form), create_date: new Date() } });
  expect(await register(form)).toBeUndefined();
  expect(shownAlerts).toHaveLength(1);
});

test('a registration that the school refuses leaves nothing behind, and its id to the next try', async () => {
  await setCounter(30);
  await createStores().student.returnToGuest();
  const guest = await userName();
  const before = (await list('testing')).length;
  const form = formOf();
  school.faults = { ...school.faults, failWrites: 1 };
  expect(await register(form)).toEqual([false, '']);
  expect((await list('testing')).length).toBe(before);
  expect(await counter()).toBe(30);
  expect(await userName()).toBe(guest);

  expect((await register(form))?.[0]).toBe(true);
  expect(await userName()).toBe('s31');
});

test('an account that was left over is taken up by the second try, unless it is in use', async () => {
  await setCounter(40);
  const { uid } = school.accounts.signUp('s41@school.test', '123456789');
  const form = formOf();
  expect(await register(form)).toEqual([false, '']);
  await put({ [`students/${uid}`]: { key: uid, full_name: 'Somebody else' } });
  expect(await register(form)).toEqual([false, '']);
  expect(await userName()).toMatch(/^\w{15}$/);

  await cloud.write({ delete: { $ref: `students/${uid}` } });
  expect((await register(form))?.[0]).toBe(true);
  expect((await cloud.accounts.currentUser())?.uid).toBe(uid);
});

test('whoever was signed in stays when no account could be opened, and leaves nothing to the applicant', async () => {
  await setCounter(50);
  const { stores, uid, user, navigation } = await createStudent({ full_name: 'Former Student' });
  await stores.student.fetchEnvironment(user, navigation);
  stores.student.schedules = [{ key: 'math', academicYear: { key: 'year' } }];
  school.accounts.signUp('s51@school.test', 'other-password');
  expect(await register(formOf(), stores)).toEqual([false, '']);
  expect(stores.student.uid).toBe(uid);
  expect((await cloud.accounts.currentUser())?.uid).toBe(uid);

  await setCounter(60);
  expect((await register(formOf(), stores))?.[0]).toBe(true);
  expect(stores.student.schedules).toEqual([]);
  expect(stores.auth.visit).toBe(1);
  expect(await getStudentProfile()).not.toMatchObject({ full_name: 'Former Student' });
});

/** The line breaks when the account of the next applicant is there, and their registration is not. */
function breakAfterSignUp() {
  const { signUp } = cloud.accounts;
  jest.spyOn(cloud.accounts, 'signUp').mockImplementationOnce(async (...account) => {
    const user = await signUp(...account);
    await cloud.setLine(false);
    return user;
  });
}

test('without a line it waits, and goes on by itself', async () => {
  await setCounter(70);
  breakAfterSignUp();
  const stores = createStores();
  const registering = register(formOf(), stores);
  await until(async () => (await userName()) === 's71');
  expect(stores.testing.process).toBe(true);
  await cloud.setLine(true);
  expect((await registering)?.[0]).toBe(true);
  expect(await counter()).toBe(71);
});

test('a registration that waited for the line takes no account that somebody else has by then', async () => {
  await setCounter(80);
  breakAfterSignUp();
  const registering = register(formOf());
  await until(async () => (await userName()) === 's81');
  const { uid } = (await cloud.accounts.currentUser())!;
  await put({ [`students/${uid}`]: { key: uid, full_name: 'Somebody else' } }, createDevice(school));
  await cloud.setLine(true);
  expect(await registering).toEqual([false, '']);
  expect(await read(`students/${uid}`)).toMatchObject({ full_name: 'Somebody else' });
  expect(await userName()).not.toBe('s81');
});
