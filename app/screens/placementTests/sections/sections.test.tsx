/*
 * Renders sections through the two lookup tables, with a fake `Taking` that records actions
 * instead of performing them. Each test opens one set, presses elements by role and label, and
 * compares the record. Answers are never fed back into the set, so a chosen state has to be given
 * in `studentAnswer` from the start.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { MATH_TYPE } from '@/foundation/questionContent';
import type { TakenSet } from '@/stores/placementTest/TestRunStore';
import { generalSections, subjectSections } from '.';
import { type Taking, TakingContext } from './taking';

const piece = (text: string, isFill = false) => ({ key: text, type: MATH_TYPE.Text, text, ...(isFill && { isFill }) });
/**
 * The `downloadUrl` is needed, as an option without one is drawn as words instead of a picture.
 */
const file = (name: string) => ({ key: name, name: `${name}.svg`, downloadUrl: `https://school.test/${name}` });

/** Shows a set of this kind. The returned list records the actions in it. */
async function open(sections: typeof generalSections, kind: number, questions: readonly object[], more: object = {}) {
  // Returned while still empty; later presses add to this same array.
  const done: unknown[][] = [];
  // Drops the set and the question and keeps the rest: `choose` leaves the option, `offer` the
  // entries and, if passed, the field key.
  const note =
    (what: string) =>
    (...[, , ...rest]: unknown[]) =>
      void done.push([what, ...rest]);
  const taking: Taking = {
    choose: note('choose'),
    offer: note('offer'),
    listen: (_set, { key }) => void done.push(['listen', key]),
    viewImage: ({ key }) => void done.push(['view', key]),
  };
  const Section = sections[kind];
  if (!Section) throw new Error(`${kind}`);
  // The cast lets a test give just the fields that its section reads.
  const set = { key: 'set', type: { key: kind }, questions, ...more } as TakenSet;
  await render(
    <TakingContext value={taking}>
      <Section set={set} />
    </TakingContext>,
  );
  return done;
}
/**
 * `getByRole` throws unless exactly one element matches, so each press also checks that the label
 * is unique for its role.
 */
const press = (role: 'button' | 'radio' | 'checkbox', name: string | RegExp) =>
  act(async () => fireEvent.press(screen.getByRole(role, { name })));

test('a statement is true or false, in Khmer, and "false" is an answer', async () => {
  // These must equal the entries of `TRUE_FALSE`, since the chosen option is compared with them as
  // a whole.
  const [yes, no] = [
    { key: true, name: 'ត្រូវ', en_name: 'True' },
    { key: false, name: 'ខុស', en_name: 'False' },
  ];
  // The first question has segments and gets the two fixed options; the second has an empty list
  // and gets its own.
  const done = await open(generalSections, 2, [
    { key: 'q', textQuestions: [piece('It rains.')], studentAnswer: no },
    { key: 'r', name: 'Why?', textQuestions: [], questions: [{ key: 'a', name: 'Because' }] },
  ]);
  expect(screen.getByRole('radio', { name: /ខុស/, checked: true })).toBeTruthy();
  await press('radio', /ត្រូវ/);
  await press('radio', /Because/);
  expect(done).toEqual([
    ['choose', yes],
    ['choose', { key: 'a', name: 'Because' }],
  ]);
});

test('nothing tells the word of a clip before it is chosen', async () => {
  const words = ['library', 'window'].map((name) => ({ key: name, name, files: file(name) }));
  // The second question is "window" but was answered with "library", so its label must show the
  // answer and not the solution.
  const done = await open(generalSections, 4, [words[0]!, { ...words[1], studentAnswer: words[0] }]);
  expect(screen.getByRole('button', { name: 'Listen 2 library' })).toBeTruthy();
  expect(screen.queryByText('window')).toBeNull();
  await press('button', 'Listen 1');
  expect(done).toEqual([['listen', 'library']]);
});

test('an option with a picture can be chosen and enlarged', async () => {
  const answers = ['ruler', 'clock'].map((key) => ({ key, file: file(key), isCorrect: true, textOptions: [] }));
  // Both answers are correct, which makes the options checkboxes.
  const done = await open(
    subjectSections,
    1,
    [{ key: 'q', textQuestions: [piece('Which?')], answers, studentAnswer: [answers[1]] }],
    { exam_type: { key: 'dez' } },
  );
  expect(screen.getByRole('checkbox', { name: 'Photo 2', checked: true })).toBeTruthy();
  // The row and the picture share this label: the checkbox chooses, the button enlarges.
  await press('checkbox', 'Photo 1');
  await press('button', 'Photo 1');
  expect(done).toEqual([
    ['choose', answers[0]],
    ['view', 'ruler'],
  ]);
});

test.each([
  ['a list', [piece('flies', true)]],
  ['a record', piece('flies', true)],
])('a gap shows the word that was chosen, stored as %s', async (_, studentAnswer) => {
  const gap = (key: string, word: string, place: number) => ({
    key,
    shuffleOrder: place,
    textQuestions: [piece('It'), piece(word, true)],
  });
  // "b" comes first in the list but second by `shuffleOrder`, so it is the gap numbered 2.
  const done = await open(subjectSections, 4, [gap('b', 'swims', 1), { ...gap('a', 'flies', 0), studentAnswer }]);
  expect(screen.getByRole('button', { name: 'flies' })).toBeTruthy();
  await press('button', '.....(2).....');
  // Just the number of words is checked, because their order is random.
  expect(done[0]?.[1]).toHaveLength(2);
});

test('a field offers all answers, and shows its own', async () => {
  const answers = ['one', 'two'].map((key, shuffleOrder) => ({ key, shuffleOrder, textOptions: [piece(key)] }));
  // The answer "one" lies in the field "two", so the field "one" is still empty and shows the
  // prompt.
  const studentAnswer = [{ ...answers[0], answerFieldKey: 'two' }];
  const done = await open(subjectSections, 11, [{ key: 'q', answers, studentAnswer }]);
  await press('button', /Choose an answer/);
  await press('button', /^one/);
  expect(done).toEqual([
    ['offer', answers, 'one'],
    ['offer', answers, 'two'],
  ]);
});
