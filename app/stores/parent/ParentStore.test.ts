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
  await put({ 'parents/imported': { key: 'imported', phone: 12345679 } });
  expect(await createStores().parent.hasParent('012345679')).toBe(true);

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

describe('the selection of a child', () => {
  const lastYear = { key: 'year_2025' };
  const term = { key: 'term_2' };
  const programOf = (key: string, option = 1) => ({
    key,
    admissionKey: key,
    program: { key: 'program', programOption: { key: option } },
  });
  const classes = (batch: string, ...list: readonly ReturnType<typeof schoolClass>[]) =>
    Object.fromEntries(list.map((each) => [`institute_training_level_batch/${batch}/schedules/${each.key}`, each]));

  function openParent() {
    const { parent, student } = createStores();
    Object.assign(student, { uid: 'parent_1', academicYear: year, academicTerm: term });
    return { parent, navigation: createNavigation() };
  }
  const keysOf = (list: readonly { readonly key: string }[]) => list.map(({ key }) => key);

  beforeAll(() =>
    put({
      'academics_major_admission/this_year': { key: 'this_year', batchKey: 'batch_8a', academicYear: year },
      'academics_major_admission/last_year': { key: 'last_year', batchKey: 'batch_7a', academicYear: lastYear },
      'academics_major_admission/without_period': { key: 'without_period', batchKey: 'batch_8a' },
      'academics_major_admission/without_batch': { key: 'without_batch', academicYear: year },
      ...classes(
        'batch_8a',
        schoolClass('late', { session: { fromHoursNumber: 13 } }),
        schoolClass('early', { session: { fromHoursNumber: 7.3 } }),
        schoolClass('english', { academicYear: term }),
      ),
      ...classes('batch_7a', schoolClass('former', { academicYear: lastYear }), schoolClass('not yet')),
      'grade_sheet_movements/now': { key: 'now', monthKey: 202603, termKey: year.key, batchKey: 'batch_8a' },
      'grade_sheet_movements/then': { key: 'then', monthKey: 202503, termKey: lastYear.key, batchKey: 'batch_7a' },
      'grade_sheet_movements/term': { key: 'term', monthKey: 202604, termKey: term.key, batchKey: 'batch_8a' },
    }),
  );

  test.each([
    ['of this year', programOf('this_year'), ['early', 'late'], ['now']],
    ['of last year', programOf('last_year'), ['former'], ['then']],
    ['by term, with an admission that names no period', programOf('without_period', 2), ['english'], ['term']],
    ['by year, with an admission that names no period', programOf('without_period'), ['early', 'late'], ['now']],
    ['without a class', programOf('without_batch'), [], []],
  ])('a programme %s has its own classes and grades', async (_name, program, expected, months) => {
    // Chosen under "Programs", or named by the profile.
    const other = programOf(program.key === 'this_year' ? 'last_year' : 'this_year');
    for (const own of [program, other]) {
      const { parent, navigation } = openParent();
      await parent.onSelectedChild({ key: 'rithy', program_academic: own }, navigation);
      await parent.fetchStudentSchedules();
      if (own === other) {
        await parent.changedProgram({ key: program.key, student: { key: 'rithy' }, program_academic: program });
        expect(parent.schedules).toEqual([]);
      }
      await parent.fetchStudentSchedules();
      await parent.fetchGradeSheet();
      expect([keysOf(parent.schedules), keysOf(parent.gradeSheets)]).toEqual([expected, months]);
    }
  });

  test('chosen once more, it keeps what was read and what is still on its way', async () => {
    const { parent, navigation } = openParent();
    const child = { key: 'rithy', program_academic: programOf('this_year') };
    await parent.onSelectedChild(child, navigation);
    await parent.fetchGradeSheet();
    const reads = [parent.fetchStudentSchedules(), parent.fetchStudentSchedules()];
    await parent.onSelectedChildCheckGrade({ ...child }, navigation);
    await Promise.all(reads);
    expect([keysOf(parent.schedules), keysOf(parent.gradeSheets)]).toEqual([['early', 'late'], ['now']]);
  });

  test('a change of the programme that arrives when the child was left selects nobody', async () => {
    const { parent, navigation } = openParent();
    await parent.onSelectedChild({ key: 'rithy', program_academic: programOf('this_year') }, navigation);
    const program = programOf('last_year');
    const change = parent.changedProgram({ key: program.key, student: { key: 'rithy' }, program_academic: program });
    parent.leaveChild();
    await change;
    expect(parent.childAccount).toBeNull();
  });

  test('a child without a known programme is not selected, and the parent hears why', async () => {
    const { parent, navigation } = openParent();
    await parent.onSelectedChild({ key: 'newcomer' }, navigation);
    await parent.onSelectedChild({ key: 'lost', program_academic: programOf('unknown') }, navigation);
    await cloud.setLine(false);
    await parent.onSelectedChild({ key: 'far', program_academic: programOf('far') }, navigation);
    await cloud.setLine(true);
    const none = 'No information';
    expect(shownAlerts.map(({ title }) => title)).toEqual([none, none, 'There is no connection to the school.']);
    expect([navigation.opened, parent.childAccount]).toEqual([[], null]);
  });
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
  const program = { key: 'grade_8', admissionKey: 'admission' };
  parent.selection = { child: { key: 'rithy' }, program, batchKey: null, period: year };
  await parent.fetchAttendanceCount('february');
  expect(parent.totalAttendance).toMatchObject([{ studentKey: 'rithy', checkInDateKey: thisYear * 10000 + 205 }]);
});
