import { createStores } from '.';
import { put, read, until } from './testing';

test("a student's latest registration for a placement test is found", async () => {
  await put({
    'students/a': { key: 'a' },
    'students/b': { key: 'b', recent_test_key: 'lost' },
    'students/c': { key: 'c', recent_test_key: 'test' },
    'testing/test': { key: 'test', used: false },
  });
  const { student, testing } = createStores();
  const found = jest.fn();
  for (const uid of ['', 'a', 'b', 'c']) await testing.fetchAccountTesting(uid, found);
  expect(found.mock.calls).toEqual([[expect.objectContaining({ key: 'test', used: false })]]);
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
  await until(() => !!testing.retakeTest);
  expect(testing.retakeTest?.key).toBe('new');

  const open = jest.fn();
  await testing.startRetakeTest(testing.retakeTest!, open);
  expect(open).toHaveBeenCalledTimes(1);
  expect(testing).toMatchObject({ testingAccount: { key: 'new' }, isDEZTesting: true, isIEPTesting: false });
  expect(await read('students/student_1')).toMatchObject({ recent_test_key: 'new' });

  await put({ 'testing/new': { key: 'new', student, used: true } });
  await until(() => !testing.retakeTest);
});
