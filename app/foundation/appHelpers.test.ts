/*
 * Checks the small helpers for comparing, colouring, validating and summarising, mostly with
 * several inputs in one list so that the borderline cases stand side by side. The test of ages
 * stops the clock and starts it again at its end.
 */
import {
  getAge,
  getRandomColor,
  gradeColor,
  isEquivalent,
  isValidNumber,
  memoIsEquivalent,
  permissionColor,
  shuffle,
  trainingFeeObj,
  validatePhone,
} from './appHelpers';

test('records are equal when their fields hold the same', () => {
  const row = { key: 1, student: { name: 'Dara' }, onPress: () => 1 };
  expect(memoIsEquivalent(row, { onPress: () => 2, student: { name: 'Dara' }, key: 1 })).toBe(true);
  expect(memoIsEquivalent(row, { ...row, student: { name: 'Bopha' } })).toBe(false);
  // Without a list of fields, their number is compared first: 3 against 4.
  expect(isEquivalent<object>(row, { ...row, late: true })).toBe(false);
  expect(isEquivalent({ ...row, key: 2 }, row, ['student'])).toBe(true);
});

test('colours', () => {
  // The first letter of the table that occurs wins, so AB counts as A. Case matters: the small a
  // in Pass is no grade.
  expect(['B+', 'AB', 'Pass', null].map(gradeColor)).toEqual(['#5f4bb1', '#1bd264', undefined, undefined]);
  // As a spreadsheet stores a grade that is a number.
  expect(gradeColor(7 as never)).toBeUndefined();
  expect([2, 9].map(permissionColor)).toEqual(['#49d296', undefined]);
  expect(getRandomColor()).toMatch(/^#[\dA-F]{6}$/);
});

test('what counts as a number, and as a phone number', () => {
  expect([0, '12', -1.5].every(isValidNumber)).toBe(true);
  expect(['', NaN, 'abc', Infinity, null, undefined, false].some(isValidNumber)).toBe(false);
  // Only digits count: 9, 10 and 8 of them.
  expect(['012 345 678', '012-345-6789', '0123 4567'].map(validatePhone)).toEqual([true, true, false]);
});

test('an age counts whole years', () => {
  jest.useFakeTimers({ now: new Date(2026, 4, 16) });
  // The second birthday is one day ahead, so 16 is not reached yet.
  expect([getAge(new Date(2010, 4, 16)), getAge('2010-05-17')]).toEqual([16, 15]);
  jest.useRealTimers();
});

test('summaries that hold less than those of other modules', () => {
  expect(trainingFeeObj({ key: 'f1', amount: 20 })).toEqual({ key: 'f1', amount: 20, fee: null, paymentOption: null });
  expect(shuffle(null)).toEqual([]);
});
