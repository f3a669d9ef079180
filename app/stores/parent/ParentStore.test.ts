import type { ParentProfile } from '@/foundation/records';
import type { User } from '@/platform/cloud';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, school } from '@/platform/cloud/memory';
import { willPick } from '@/platform/pickers/memory';
import { createStores } from '..';
import type { Arrival } from '../account/signIn';
import { createLecturer, createNavigation, put, read, schoolClass, until, year } from '../testKit';
import { createParentAccountBySocial } from './socialRegistration';

const form = (phone: string) => ({
  first_name: 'Beta',
  last_name: 'Alpha',
  kh_first_name: '',
  kh_last_name: '',
  phone,
  campus: { key: 'campus_jasmine' },
});

const register = (phone: string, password = 'classroom') =>
  new Promise<User | null>(
    (done) =>
      void createStores().parent.createParentAccount(form(phone), password, (arrival) => done(arrival?.user ?? null)),
  );

const untilGuest = () => until(async () => /^\w{15}@/.test((await cloud.accounts.currentUser())?.email ?? ''));

beforeEach(clearAlerts);

test('a parent registers with a phone number', async () => {
  const user = await register('012345678');
  expect(user?.email).toBe('012345678@school.test');
  expect(await read(`parents/${user?.uid}`)).toMatchObject({
    key: user?.uid,
    full_name: 'Alpha Beta',
    first_name: 'BETA',
    last_name: 'ALPHA',
    kh_first_name: null,
    keyword: 'ALPHA BETA 012345678',
    phone: '012345678',
    children: [],
    childrenCampus: ['campus_jasmine'],
  });
  expect(await createStores().parent.hasParent('012345678')).toBe(true);

  expect(await register('012345678')).toBeNull();
  expect(await register('012345678', 'guessed')).toBeNull();
  const taken = { title: 'Kestavin School', text: 'You seem to have an account already.' };
  expect(shownAlerts).toEqual([taken, taken]);
  await untilGuest();
});

test('a registration that the school refused leaves the number free', async () => {
  school.faults = { ...school.faults, failWrites: 1 };
  expect(await register('012345001')).toBeNull();
  expect(shownAlerts).toEqual([{ title: 'Kestavin School', text: 'Please try again or contact for support.' }]);
  expect(school.accounts.all().some(({ email }) => email.startsWith('012345001'))).toBe(false);
  await untilGuest();
  expect(await register('012345001')).not.toBeNull();
});

test('a registration that broke off goes on with its password, and with no other', async () => {
  const { uid } = school.accounts.signUp('012345002@school.test', 'classroom');
  expect(await register('012345002', 'guessed')).toBeNull();
  expect(shownAlerts).toEqual([{ title: 'Kestavin School', text: 'You seem to have an account already.' }]);
  expect(await register('012345002')).toMatchObject({ uid });
  expect(await read(`parents/${uid}`)).toMatchObject({ phone: '012345002' });
});

test('who comes by Facebook gets a profile once, with the names that it tells', async () => {
  const claims = {
    sub: 'f1',
    last_name: 'Kim',
    email: 'dara@mail.test',
    picture: { data: { url: 'https://f.test/1' } },
  };
  const enter = () =>
    new Promise<Arrival<ParentProfile> | null>((done) => {
      const credential = { provider: 'facebook', token: JSON.stringify(claims) } as const;
      void createParentAccountBySocial(createStores().parent, credential, done);
    });
  // The school refuses the profile at first, and the next try writes it.
  school.faults = { ...school.faults, failWrites: 1 };
  expect(await enter()).toBeNull();
  expect(shownAlerts).toHaveLength(1);
  await untilGuest();

  const first = await enter();
  expect(first?.profile).toMatchObject({
    isSocial: true,
    first_name: null,
    last_name: 'KIM',
    full_name: 'KIM',
    phone: '',
  });
  const path = `parents/${first?.user.uid}`;
  expect(await read(path)).toMatchObject({ email: 'dara@mail.test', fileUrl: 'https://f.test/1', children: [] });

  await put({ [path]: { ...(await read(path)), children: ['rithy'] } });
  expect((await enter())?.profile?.children).toEqual(['rithy']);
  expect(await read(path)).toMatchObject({ children: ['rithy'] });
});

test.each([
  ['parent', 'parents'],
  ['lecturer', 'employees'],
] as const)('the photo of a %s goes into their own profile', async (store, collection) => {
  await put({ [`${collection}/p1`]: { key: 'p1' } });
  const stores = createLecturer();
  const shown = jest.fn();
  await stores[store].onChagePhoto('p1', shown);
  expect(shown).not.toHaveBeenCalled();

  const photo = { uri: 'file:///cache/me.jpg', name: 'me.jpg', type: 'image/jpeg' };
  willPick(photo);
  school.faults = { ...school.faults, failWrites: 1 };
  await stores[store].onChagePhoto('p1', shown);
  expect(shown).not.toHaveBeenCalled();

  willPick(photo);
  await stores[store].onChagePhoto('p1', shown);
  const { fileUrl } = (await read(`${collection}/p1`))!;
  expect(fileUrl).toMatch(/photo.*\d{18}me\.jpg/);
  expect(shown.mock.calls).toEqual([[fileUrl]]);
  expect(stores[store].loadingChangePhoto).toBe(false);
});

test('a parent sees the classes of the year or of the term, as the programme of the child runs', async () => {
  const term = { key: 'term_2' };
  const program = (key: string, option: number) => ({
    key,
    admissionKey: `${key}_admission`,
    program: { key: 'program', programOption: { key: option } },
  });
  const batch = 'institute_training_level_batch/batch_8a/schedules';
  await put({
    'academics_major_admission/yearly_admission': { key: 'yearly_admission', batchKey: 'batch_8a' },
    'academics_major_admission/termly_admission': { key: 'termly_admission', batchKey: 'batch_8a' },
    [`${batch}/late`]: schoolClass('late', { session: { fromHoursNumber: 13 } }),
    [`${batch}/early`]: schoolClass('early', { session: { fromHoursNumber: 7.3 } }),
    [`${batch}/english`]: schoolClass('english', { academicYear: term }),
  });
  const { parent, student } = createStores();
  Object.assign(student, { uid: 'parent_1', academicYear: year, academicTerm: term });
  const navigation = createNavigation();
  const classesOf = async (child: Parameters<typeof parent.onSelectedChild>[0]) => {
    await parent.onSelectedChild(child, navigation);
    const done = jest.fn();
    await parent.fetchStudentSchedules(student.academicTerm, student.academicYear, done);
    return done.mock.calls[0][0].map(({ key }: { key: string }) => key);
  };

  expect(await classesOf({ key: 'rithy', program_academic: program('yearly', 1) })).toEqual(['early', 'late']);
  expect(await classesOf({ key: 'rachana', program_academic: program('termly', 2) })).toEqual(['english']);
  expect(parent).toMatchObject({ childAccount: { key: 'rachana' }, studentBatch: 'batch_8a', term });

  await parent.onSelectedChild({ key: 'newcomer' }, navigation);
  await parent.onSelectedChild({ key: 'lost', program_academic: program('unknown', 1) }, navigation);
  expect(shownAlerts).toHaveLength(2);
  await cloud.setLine(false);
  await parent.onSelectedChild({ key: 'far', program_academic: program('far', 1) }, navigation);
  expect(shownAlerts).toHaveLength(3);
  await cloud.setLine(true);
  expect(navigation.opened).toEqual(['CHILD_PROFILE', 'CHILD_PROFILE']);
  expect(parent.childAccount?.key).toBe('rachana');
});

test('of two children touched one after the other, the latter opens', async () => {
  const child = (key: string) => ({ key, program_academic: { key, admissionKey: `${key}_admission` } });
  await put({
    'academics_major_admission/rithy_admission': { key: 'rithy_admission', batchKey: 'batch_8a' },
    'academics_major_admission/rachana_admission': { key: 'rachana_admission', batchKey: 'batch_5b' },
  });
  const { parent } = createStores();
  const navigation = createNavigation();
  await Promise.all([
    parent.onSelectedChild(child('rithy'), navigation),
    parent.onSelectedChild(child('rachana'), navigation),
  ]);
  expect(navigation.opened).toEqual(['CHILD_PROFILE']);
  expect(parent).toMatchObject({
    childAccount: { key: 'rachana' },
    programAcademic: { key: 'rachana' },
    studentBatch: 'batch_5b',
  });
});

test('the attendance of a child in a month, and of no other one', async () => {
  const { parent } = createStores();
  const thisYear = new Date().getFullYear();
  const mark = (studentKey: string, month: string) => ({ studentKey, checkInDateKey: Number(`${thisYear}${month}05`) });
  const marks = `academic_year/${year.key}/student_attendance`;
  await put({
    [`${marks}/1`]: mark('rithy', '02'),
    [`${marks}/2`]: mark('rithy', '03'),
    [`${marks}/3`]: mark('dara', '02'),
  });
  parent.childAccount = { key: 'rithy' };
  parent.term = year;
  await parent.fetchAttendanceCount('february');
  expect(parent.totalAttendance).toMatchObject([{ studentKey: 'rithy', checkInDateKey: thisYear * 10000 + 205 }]);
});
