/*
 * Checks how registrations for a placement test are found, offered, started and looked up, and
 * which choices an applicant gets. The tests fill the stored documents, call the store or the
 * functions that are loaded with the pages, and then look at the store, the callbacks and the
 * documents. Where a watcher delivers the result, `until` waits for it.
 */
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { createStores } from '..';
import { fetchGradeByProgram, fetchSchoolProgram, fetchShift } from './schoolPrograms';
import { createNavigation, put, read, until } from '../testKit';
import { checkResult } from './testingChecks';

test("a student's latest registration for a placement test is found", async () => {
  // Three cases: no registration named, one named whose document doesn't exist, and one that is
  // there.
  await put({
    'students/a': { key: 'a' },
    'students/b': { key: 'b', recent_test_key: 'lost' },
    'students/c': { key: 'c', recent_test_key: 'test' },
    'testing/test': { key: 'test', used: false },
  });
  const { student, testing } = createStores();
  const latest = jest.fn();
  for (const uid of ['a', 'b', 'c']) await testing.fetchTesterAccount(uid, latest);
  expect(latest.mock.calls).toEqual([[null], [null], [expect.objectContaining({ key: 'test' })]]);
  // `fetchTesterAccount` only hands the registration over. Keeping it is the work of
  // `fetchAccountTesting`.
  expect(testing.testingAccount).toBeNull();

  const found = jest.fn();
  for (const uid of ['', 'a', 'b', 'c']) await testing.fetchAccountTesting(uid, found);
  // One call for four uids: the empty one returns at once, and for "a" and "b" there is nothing to
  // keep.
  expect(found.mock.calls).toEqual([[expect.objectContaining({ key: 'test', used: false })]]);
  expect(testing.testingAccount).toMatchObject({ key: 'test' });
  expect(student.testingAccount).toEqual(testing.testingAccount);
});

test('a test that the student may still take is offered, and from its start on it is theirs', async () => {
  const student = { key: 'student_1' };
  await put({
    'students/student_1': student,
    'testing/old': { key: 'old', student, used: true },
    'testing/new': { key: 'new', student, used: false, program: { key: 'dez' } },
    'testing_options/general': { test_DEZ: { key: 'dez' }, test_IEP: { key: 'iep' } },
  });
  const { testing } = createStores();
  testing.fetchRetakeTest('student_1');
  // The watcher answers later, so the test has to wait. "old" is filtered out because it is used.
  await until(() => !!testing.retakeTest);
  expect(testing.retakeTest?.key).toBe('new');

  const open = jest.fn();
  await testing.startRetakeTest(testing.retakeTest!, open);
  expect(open).toHaveBeenCalledTimes(1);
  // The programme key "dez" equals that of `test_DEZ` in the options, which `startRetakeTest`
  // reads before it compares them.
  expect(testing).toMatchObject({ testingAccount: { key: 'new' }, isDEZTesting: true, isIEPTesting: false });
  expect(await read('students/student_1')).toMatchObject({ recent_test_key: 'new' });

  // Once used, the test no longer matches the watched query. The list comes back empty, and
  // `retakeTest` falls back to null.
  await put({ 'testing/new': { key: 'new', student, used: true } });
  await until(() => !testing.retakeTest);
});

test('what an applicant picks from fits their campus, their age and the program', async () => {
  const inUse = { key: 1 };
  await put({
    'academics_shift/evening': { key: 'evening', order: 2, status: inUse },
    'academics_shift/morning': { key: 'morning', order: 1, status: inUse },
    'academics_shift/night': { key: 'night', order: 3, status: { key: 2 } },
    'campus/north/training_programs/dez': { key: 'dez' },
    'campus/north/training_programs/chinese': { key: 'chinese', keyword: 'CHINESE PART-TIME' },
    'campus/south/training_programs/gep': { key: 'gep' },
    'campus/north/training_levels/two': { key: 'two', order: 2, program: { key: 'dez' } },
    'campus/north/training_levels/one': { key: 'one', order: 1, program: { key: 'dez' } },
    'campus/north/training_levels/other': { key: 'other', order: 0, program: { key: 'iep' } },
  });
  const { testing } = createStores();
  // All these functions leave their result in the same `schoolPrograms`, so each has to finish
  // before the list is read and the next one starts.
  const listed = async (reading: Promise<void>) => {
    await reading;
    return testing.schoolPrograms.map(({ key }) => key);
  };
  // Sorted by `order`, not by key. "night" is missing because its status differs from `inUse`.
  expect(await listed(fetchShift(testing))).toEqual(['morning', 'evening']);
  expect(await listed(fetchSchoolProgram(testing, 'north', 6))).toEqual(['dez']);
  // At 6 the part-time Chinese programme is left out, at 7 it is offered. "gep" belongs to the
  // other campus and appears in neither list.
  expect(await listed(fetchSchoolProgram(testing, 'north', 7))).toEqual(['chinese', 'dez']);
  // "other" has the lowest order and would come first if levels weren't filtered by programme.
  expect(await listed(fetchGradeByProgram(testing, 'north', 'dez'))).toEqual(['one', 'two']);
});

test('a registration is found by its id and phone', async () => {
  // The shown alerts are kept outside the stores, so earlier ones could otherwise spoil the exact
  // comparison below.
  clearAlerts();
  await put({ 'testing/test': { key: 'test', serial_id: 'S7', mobile_phone: '0123456789' } });
  const { testing } = createStores();
  const navigation = createNavigation();
  await checkResult(testing, 'S7', '0999999999', navigation, 'CONGRATULATIONS');
  // The id is right and only the phone is wrong, yet the message doesn't say which of them failed.
  expect(shownAlerts).toEqual([{ title: 'Check Testing Result', text: 'invalid Serial number or Phone number.' }]);
  await checkResult(testing, 'S7', '0123456789', navigation, 'CONGRATULATIONS');
  // A single entry also proves that the failed check before it opened no page.
  expect(navigation.opened).toEqual(['CONGRATULATIONS']);
  expect(testing).toMatchObject({ testerInfo: { key: 'test' }, loading: false });
});
