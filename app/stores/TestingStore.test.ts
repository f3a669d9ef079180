import { createStores } from '.';
import { put } from './testing';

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
