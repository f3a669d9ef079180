/*
 * Checks how touches on options turn into saved answers, for choices with plain text and with
 * formulas. `openSection` draws a whole section and returns the list of what was saved, so the
 * tests go through the real views instead of calling `pick` directly.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { MATH_TYPE } from '@/foundation/questionContent';
import { sectionViews, sectionViewsNew } from '../sections';
import { openSection } from '../testKit';

/**
 * The check stops the run at once if a view is missing, and narrows both types for the tests
 * below.
 */
const [Texts, Pieces] = [sectionViews[1], sectionViewsNew[1]];
if (!Texts || !Pieces) throw new Error('no view');

const section = { key: 's', question: 'Choose.', point: 2 };
/**
 * The number of keys given here also sets how many options can be picked at once.
 */
const options = (...right: readonly string[]) =>
  ['1', '2', '3'].map((key) => ({
    key,
    name: key,
    textOptions: [{ key, text: key, type: MATH_TYPE.Text }],
    isCorrect: right.includes(key),
  }));
const question = (...right: readonly string[]) => [{ key: 'q', question: 'Which?', answers: options(...right) }];

/** Touches the options one after the other, and returns which ones were saved each time. */
async function touch(...keys: readonly string[]) {
  // Each touch is awaited before the next, since a pick builds on the answer that the former one
  // left.
  for (const key of keys) await fireEvent.press(screen.getByText(key));
}
/**
 * One string per save, so an answer that was taken back shows as ''.
 */
const keysOf = (saved: readonly (readonly [string, unknown])[]) =>
  saved.map(([, picks]) => (picks as readonly { key: string }[]).map(({ key }) => key).join(''));

// The touches are spread into single letters. With 1 and 2 right, '123' as text drops 1 for 3 and
// saves '23'. As formulas, 3 finds no room and saves nothing, so the last 1 of '1231' removes
// itself and leaves '2'.
test.each([
  ['one right answer: the new pick takes its place', Texts, ['1'], '12', ['1', '2']],
  ['a second touch takes it back', Texts, ['1'], '11', ['1', '']],
  ['two right answers: the oldest pick gives way', Texts, ['1', '2'], '123', ['1', '12', '23']],
  ['none marked as right: one at a time', Texts, [], '12', ['1', '2']],
  ['formulas, two right answers: a third pick changes nothing', Pieces, ['1', '2'], '1231', ['1', '12', '2']],
  ['formulas, none marked as right: nothing can be picked', Pieces, [], '1', []],
])('%s', async (_, View, right, touches, picks) => {
  const { saved } = await openSection(View, section, question(...right));
  await touch(...touches);
  expect(keysOf(saved)).toEqual(picks);
});

// Touching 1 removes the stored pick and saves an empty list; 3 is then saved as the whole option,
// not just its key.
test('the stored answer is there again, whole, and the next pick starts from it', async () => {
  const stored = options('1', '2').slice(0, 1);
  const { saved } = await openSection(Texts, section, question('1', '2'), { answers: { q: stored } });
  expect(screen.getByRole('checkbox', { checked: true })).toHaveTextContent(/1/);
  await touch('1', '3');
  expect(saved).toEqual([
    ['q', []],
    ['q', [options('1', '2')[2]]],
  ]);
});

test('whoever only looks at the answers sees the right ones, and changes none', async () => {
  const { saved } = await openSection(Texts, section, question('2'), { examViewOnly: true });
  expect(screen.getAllByLabelText('Right answer')).toHaveLength(1);
  await touch('1');
  expect(saved).toEqual([]);
});
