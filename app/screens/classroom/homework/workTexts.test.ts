import { adviceFor, gradeText } from './workTexts';

test.each([
  [undefined, '0 point'],
  [1, '1 point'],
  [1.5, '1.5 point'],
  [2, '2 points'],
  [12.501, '12.5 points'],
])('a grade of %s reads %s', (grade, text) => {
  expect(gradeText(grade)).toBe(text);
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
