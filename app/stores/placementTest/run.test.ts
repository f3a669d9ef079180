import APP_CONSTANTS from '@/foundation/appConfig';
import type { PlacementTestQuestion } from '@/foundation/records';
import { SUBJECT_DATA } from '@/foundation/tables/commonTables';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, school } from '@/platform/cloud/memory';
import { createNavigation, list, openApp, put, read, until } from '../testKit';
import { TestRunStore } from '.';
import type { Part, TakenSet } from './TestRunStore';

const { khmer, math } = SUBJECT_DATA;
const programs = { test_DEZ: { key: 'dez' }, test_IEP: { key: 'iep' }, test_GEP: { key: 'gep' } };
const WITHOUT_MATH = 'QxWZbDYSxG28dNjjqI7A';
const created_at = new Date(0);
const question = (key: string, more?: object) => ({ key, questions: [{ key: 'a' }, { key: 'b' }], ...more });
const ofSubject = (subject: object, programLevelKey: string | null = 'four') => ({
  exam_type: { key: 'type' },
  subject,
  programLevelKey,
  created_at,
  type: { key: 3 },
  questions: [question('q1'), question('q2')],
});

beforeAll(() =>
  put({
    'testing_options/general': {
      ...programs,
      placementTestDuration: 50,
      dezTestDuration: 30,
      DEZ_TYPE: { key: 'type' },
      IEP_TESTING_KEY: { first: WITHOUT_MATH },
    },
    'testing_gep/choice': { key: 'choice', created_at, type: { key: 1 } },
    'testing_gep/choice/questions/q1': question('q1'),
    'testing_gep/essay': {
      key: 'essay',
      created_at: new Date(1),
      type: { key: 3 },
      questions: [{ key: 'e1' }, { key: 'e2' }],
    },
    'testing_dez/khmer': { key: 'khmer', ...ofSubject(khmer) },
    'testing_dez/math': { key: 'math', ...ofSubject(math) },
    'testing_dez/english': { key: 'english', ...ofSubject(SUBJECT_DATA.english, WITHOUT_MATH) },
  }),
);
beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  school.faults = { ...school.faults, failWrites: 0 };
  await cloud.setLine(true);
});

/** Makes an applicant who waits for the test, on one of several devices. */
async function openTest(key: string, program: string, more: object = {}, isNew = true) {
  const registration = { key: `${key}_test`, program: { key: program }, student: { key }, used: false, ...more };
  if (isNew) {
    await put({
      [`students/${key}`]: { key, full_name: key, recent_test_key: registration.key },
      [`testing/${registration.key}`]: registration,
    });
  }
  const { stores } = openApp({ key, full_name: key });
  stores.testing.testingAccount = registration;
  const run = new TestRunStore(stores);
  const setOf = (set: string) => run.tests.find((own) => own.key === set) as TakenSet;
  return { run, stores, navigation: createNavigation(), setOf, path: `testing/${registration.key}` };
}

async function begin(...who: Parameters<typeof openTest>) {
  const device = await openTest(...who);
  await device.run.fetchQuestions();
  expect(await device.run.startTest(device.navigation)).toBe(true);
  await device.run.fetchStudentPlacementTest();
  device.run.followPart(device.run.part as Part, device.navigation);
  return device;
}
const keysOf = (run: TestRunStore) => run.tests.map(({ key }) => key);
const firstOf = ({ questions }: TakenSet) => questions[0] as PlacementTestQuestion;

test('a general test: an answer that was refused goes out with the next, and another device knows both', async () => {
  const { run, setOf, path, navigation } = await begin('sokha', 'gep');
  expect(keysOf(run)).toEqual(['choice', 'essay']);
  school.faults = { ...school.faults, failWrites: 1 };
  run.studentSelectedAnswer(setOf('choice'), firstOf(setOf('choice')), { key: 'a' });
  await until(() => run.stores.outbox.acts.some(({ state }) => state === 'refused'));
  expect(run.countUnanswered()).toBe(2);
  run.writeEssay(setOf('essay'), 'Near the river.');
  expect(run.countUnanswered()).toBe(0);
  await run.sendTexts();
  await until(() => !run.stores.outbox.acts.length);
  expect((await read(`${path}/placementTest/choice/questions/q1`))?.studentAnswer).toEqual({ key: 'a' });

  const other = await openTest('sokha', 'gep', {}, false);
  await other.run.leadBack(other.navigation);
  expect(other.navigation.opened).toEqual(['PLACEMENT_TEST_STUDENT']);
  await other.run.fetchStudentPlacementTest();
  expect(firstOf(other.setOf('choice')).studentAnswer).toEqual({ key: 'a' });
  expect(other.run.essayOf(other.setOf('essay'))).toEqual({ text: 'Near the river.', files: [] });

  // The first device shows what is written on the other one.
  other.run.writeEssay(other.setOf('essay'), 'Near the river, behind the market.');
  await other.run.sendTexts();
  await until(() => run.essayOf(setOf('essay')).text === 'Near the river, behind the market.');

  const { part } = run;
  await run.submitTesting(part!);
  expect(navigation.opened.at(-1)).toBe('CONGRATULATIONS');
  expect([(await read('students/sokha'))?.placementTest, (await read(path))?.used]).toEqual([null, true]);
});

test('a part whose start was answered to nobody opens when the line is back, also the second one', async () => {
  const { run, stores, navigation } = await openTest('sovan', 'dez', {
    programLevel: { key: 'l', grade: { key: 'four' } },
  });
  stores.testRun = run;
  for (const place of [1, 2]) {
    await run.fetchQuestions();
    navigation.opened.length = 0;
    cloud.cutBehindWrite();
    expect(await run.startTest(navigation)).toBe(true);
    expect(navigation.opened).toEqual([]);
    await cloud.setLine(true);
    await until(() => navigation.opened.length > 0);
    expect(navigation.opened).toEqual(['PLACEMENT_TEST_STUDENT']);
    await run.fetchStudentPlacementTest();
    expect(run.part?.marker.subject_type?.key).toBe(place);
    run.followPart(run.part as Part, navigation);
    await run.submitTesting(run.part!);
  }
});

test('a part that was handed in is neither started again, nor does a late answer hand in the next', async () => {
  const { run, path, navigation } = await begin('vibol', 'dez', { programLevel: { key: 'l', grade: { key: 'four' } } });
  expect(keysOf(run)).toEqual(['khmer']);
  const old = await openTest('vibol', 'dez', { subject_type: khmer }, false);
  await old.run.fetchQuestions();
  const { part } = run;
  await run.submitTesting(part!, true);
  expect(shownAlerts.at(-1)).toMatchObject({ title: 'Run out of time.' });
  pressAlert('OK');
  expect(navigation.opened.at(-1)).toBe('PLACE_MENT_TEST_INFO');
  await run.submitTesting(part!);
  expect(await read(path)).toMatchObject({ subject_type: math, used: true });
  expect((await read('students/vibol'))?.placementTest).toMatchObject({ isDEZ: true, subject_type: khmer });

  expect(await old.run.startTest(old.navigation)).toBe(false);
  expect(old.navigation.opened).toEqual([]);
  await run.fetchQuestions();
  expect(keysOf(run)).toEqual(['math']);
});

test('a part that ran out while the app was closed is handed in, and its answers stay', async () => {
  const { run, setOf, path } = await begin('dara', 'dez', { programLevel: { key: 'l', grade: { key: 'four' } } });
  run.studentSelectedAnswer(setOf('khmer'), firstOf(setOf('khmer')), { key: 'q2' });
  await until(() => !run.stores.outbox.acts.length);
  const profile = await read('students/dara');
  const startDate = new Date(Date.now() - 31 * 60_000);
  await put({ 'students/dara': { ...profile, placementTest: { ...(profile?.placementTest as object), startDate } } });

  const later = await openTest('dara', 'dez', {}, false);
  expect(await later.run.leadBack(later.navigation)).toBe('remaining');
  expect(shownAlerts.map(({ text }) => text)).toEqual([
    'You have remaining placement test that have not completed yet.',
  ]);
  pressAlert('OK');
  // The registration form opens next, and goes on from here.
  await later.run.leadBack(later.navigation, 'form');
  expect(later.navigation.opened).toEqual(['TESTING', 'PLACE_MENT_TEST_INFO']);
  expect(await read(path)).toMatchObject({ subject_type: math });
  const stored = await list(`${path}/placementTest/khmer/questions`);
  expect(stored.filter(({ studentAnswer }) => studentAnswer)).toHaveLength(1);
});

test('the IEP level without math goes on with English, and the school learns it at the start', async () => {
  const level = { programLevel: { key: 'l', gradeKey: 'first' }, subject_type: math, used: true };
  const { run, path } = await openTest('neang', 'iep', level);
  const marker = { startDate: new Date(), testingKey: 'neang_test', isDEZ: false, subject_type: khmer };
  await put({ 'students/neang': { key: 'neang', placementTest: marker } });
  await run.fetchQuestions();
  expect(keysOf(run)).toEqual(['english']);
  // The applicant tries again, or returns to the page.
  await run.fetchQuestions();
  expect(keysOf(run)).toEqual(['english']);
  expect(await run.startTest(createNavigation())).toBe(true);
  expect((await read(path))?.subject_type).toMatchObject({ key: 3 });
});

test('an essay is saved again and again while the applicant writes without a rest', async () => {
  jest.replaceProperty(APP_CONSTANTS as { AUTO_SAVE_DURATION: number }, 'AUTO_SAVE_DURATION', 60);
  const { run, setOf, path } = await begin('sreyneang', 'gep');
  const saved = new Set<unknown>();
  let text = '';
  await until(async () => {
    run.writeEssay(setOf('essay'), (text += 'a'));
    const essay = (await read(`${path}/placementTest/essay/writing_answer/essay`))?.studentAnswer;
    saved.add((essay as { text: string } | undefined)?.text);
    return saved.size > 3;
  });
  await run.sendTexts();
});

test('files of an essay go out at once, and newer ones take their place', async () => {
  const { run, setOf, path } = await begin('bopha', 'gep');
  const photo = (uri: string) => ({ uri, name: 'page.jpg', type: 'image/jpeg', size: 9 });
  const essay = async () => (await read(`${path}/placementTest/essay/writing_answer/essay`))?.studentAnswer;
  const refuseUpload = () => jest.spyOn(cloud.files, 'upload').mockRejectedValueOnce(new CloudError('denied'));
  refuseUpload();
  await run.attachToEssay(setOf('essay'), [photo('file:///1'), photo('file:///2'), photo('file:///3')]);
  expect(shownAlerts).toEqual([{ title: 'Not sent: page.jpg', text: 'Please attach it again.' }]);
  expect(run.countUnanswered()).toBe(1);
  const { file } = (await essay()) as { file: readonly { downloadUrl: string }[] };
  expect(new Set(file.map(({ downloadUrl }) => downloadUrl)).size).toBe(2);

  await cloud.setLine(false);
  void run.attachToEssay(setOf('essay'), [photo('file:///4')]);
  run.writeEssay(setOf('essay'), 'One page');
  void run.sendEssay(setOf('essay'));
  expect(run.essayOf(setOf('essay'))).toMatchObject({ text: 'One page', files: [{ uri: 'file:///4' }] });
  await cloud.setLine(true);
  await until(() => !run.stores.outbox.acts.length);
  expect(await essay()).toMatchObject({ text: 'One page', file: [{ name: 'page.jpg' }] });
  expect(run.essayOf(setOf('essay')).files).toHaveLength(1);

  await run.removeFromEssay(setOf('essay'), 'page.jpg');
  expect(await essay()).toEqual({ text: 'One page', file: null });

  // A picker may still be open after the end.
  const [set, part] = [setOf('essay'), run.part!];
  run.part = { ...part, marker: { ...part.marker, startDate: new Date(0) } };
  await run.attachToEssay(set, [photo('file:///5')]);
  await run.submitTesting(run.part);
  await run.attachToEssay(set, [photo('file:///6')]);
  expect(shownAlerts.slice(1)).toMatchObject([{ text: 'page.jpg' }, { text: 'page.jpg' }]);
  expect(await essay()).toEqual({ text: 'One page', file: null });
});

test.each([
  ['is stored', true],
  ['is still on its way', false],
])('a photo that the school refuses leaves the earlier one, which %s, in the essay', async (how, isStored) => {
  const { run, setOf, path } = await begin(`nimol ${how}`, 'gep');
  const attach = (name: string) =>
    run.attachToEssay(setOf('essay'), [{ uri: `file:///${name}`, name, type: 'image/jpeg' }]);
  const namesIn = (essay: unknown) => (essay as { file: { name: string }[] | null })?.file?.map(({ name }) => name);
  const stored = async () => namesIn((await read(`${path}/placementTest/essay/writing_answer/essay`))?.studentAnswer);
  const { outbox } = run.stores;
  if (isStored) await attach('first.jpg');
  else {
    await cloud.setLine(false);
    await attach('first.jpg');
  }
  const { upload } = cloud.files;
  const refuse = jest
    .spyOn(cloud.files, 'upload')
    .mockImplementation((name, file) =>
      name.includes('second') ? Promise.reject(new CloudError('denied')) : upload(name, file),
    );
  await attach('second.jpg');
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(shownAlerts).toMatchObject([{ title: 'Not sent: second.jpg' }]);
  expect([await stored(), run.essayOf(setOf('essay')).files]).toMatchObject([['first.jpg'], [{ name: 'first.jpg' }]]);
  refuse.mockRestore();
  await attach('second.jpg');
  await until(() => !outbox.acts.length);
  expect(await stored()).toEqual(['second.jpg']);
});

test('a hand-in waits for the line, or says that it was refused', async () => {
  const { run, setOf, path, navigation } = await begin('rithy', 'gep');
  const { part } = run;
  await cloud.setLine(false);
  run.writeEssay(setOf('essay'), 'Typed');
  void run.submitTesting(part!, true);
  await until(() => run.handingIn === 'waiting');
  expect((await cloud.get({ $ref: path })).fields).toMatchObject({ used: false });
  const { bring } = cloud;
  jest.spyOn(cloud, 'bring').mockImplementation((place, make) => {
    if (place?.$ref === 'students/rithy') return Promise.reject(new Error());
    return bring(place, make);
  });
  await cloud.setLine(true);
  await until(() => run.handingIn === 'refused');
  jest.restoreAllMocks();
  await run.submitTesting(part!, true);
  expect(navigation.opened.at(-1)).toBe('CONGRATULATIONS');
  expect((await read(`${path}/placementTest/essay/writing_answer/essay`))?.studentAnswer).toMatchObject({
    text: 'Typed',
  });
});

test('after the time of a part, another try of what the school refused goes on with it, and brings all answers', async () => {
  const { run, setOf, path, navigation } = await begin('sovann', 'gep');
  const { part } = run;
  school.faults = { ...school.faults, failWrites: 99 };
  run.studentSelectedAnswer(setOf('choice'), firstOf(setOf('choice')), { key: 'a' });
  run.writeEssay(setOf('essay'), 'Typed');
  await run.submitTesting(part!, true);
  await run.submitTesting(part!);
  expect([run.handingIn, shownAlerts]).toEqual(['refused', []]);
  school.faults = { ...school.faults, failWrites: 0 };
  await run.submitTesting(part!);
  await until(() => navigation.opened.at(-1) === 'CONGRATULATIONS');
  expect((await read(`${path}/placementTest/choice/questions/q1`))?.studentAnswer).toEqual({ key: 'a' });
  const essay = await read(`${path}/placementTest/essay/writing_answer/essay`);
  expect(essay?.studentAnswer).toMatchObject({ text: 'Typed' });
});

test('a test that was handed in without a line is covered at the next start, and ends with its answers', async () => {
  const { run, setOf, path } = await begin('chanthy', 'gep');
  await cloud.setLine(false);
  run.studentSelectedAnswer(setOf('choice'), firstOf(setOf('choice')), { key: 'a' });
  await run.submitTesting(run.part!);
  run.stores.outbox.watchers.releaseAll();
  run.watchers.releaseAll();

  await cloud.setLine(true);
  const later = await openTest('chanthy', 'gep', {}, false);
  const change = jest.spyOn(cloud, 'bring').mockRejectedValue(new CloudError('offline'));
  await later.stores.outbox.resume();
  await later.run.fetchStudentPlacementTest();
  later.run.followPart(later.run.part!, later.navigation);
  expect(later.run.handingIn).toBe('waiting');
  change.mockRestore();
  await later.stores.outbox.sendAll();
  await until(() => later.navigation.opened.length > 0);
  expect(later.navigation.opened).toEqual(['CONGRATULATIONS']);
  expect((await read(`${path}/placementTest/choice/questions/q1`))?.studentAnswer).toEqual({ key: 'a' });
});
