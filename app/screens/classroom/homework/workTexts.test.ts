import type { ClassworkAssignment } from '@/foundation/records';
import { adviceFor, gradeText, isExpired } from './workTexts';

test.each([
  [undefined, '0 point'],
  [1, '1 point'],
  [1.5, '1.5 point'],
  [2, '2 points'],
  [12.501, '12.5 points'],
])('a grade of %s reads %s', (grade, text) => {
  expect(gradeText(grade)).toBe(text);
});

test('a work is open until the end of its day, whatever the hour of its deadline', () => {
  const work = { due_date: new Date(2026, 0, 5, 8) } as ClassworkAssignment;
  expect(isExpired(work, new Date(2026, 0, 5, 23, 59))).toBe(false);
  expect(isExpired(work, new Date(2026, 0, 6, 0, 1))).toBe(true);
  expect(isExpired({ ...work, expire_date: new Date(2026, 0, 7) }, new Date(2026, 0, 6))).toBe(false);
  expect(isExpired({ ...work, due_date: null }, new Date(2099, 0, 1))).toBe(false);
});

test.each([
  ['yes no no', 'youCanResubmitYourWorkUntilTheDeadline'],
  ['yes yes no', 'youCannotResubmitItBecause'],
  ['yes yes yes', 'youCannotResubmitItBecause'],
  ['yes no yes', null],
  ['no yes yes', 'youCannotSubmitYourWorkAnymore'],
  ['no no no', 'youMustSubmitYourWorkBeforeTheDeadline'],
])('submitted, graded, expired: %s', (state, advice) => {
  const [submitted, graded, expired] = state.split(' ').map((answer) => answer === 'yes') as [
    boolean,
    boolean,
    boolean,
  ];
  expect(adviceFor({ submitted, graded, expired })).toBe(advice);
});
