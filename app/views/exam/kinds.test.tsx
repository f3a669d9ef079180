/*
 * Opens exam sections and answers them as a student would, then checks what is saved and how the
 * section looks. Tests that go through `views` run once with the text view of a kind and once with
 * the pieces view. A test presses a slot, which puts a list of answers into `opened`, chooses from
 * the newest list with `take`, and compares `saved`. Tests with `examViewOnly` start from stored
 * answers and look at the marks for right and wrong.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { MATH_TYPE } from '@/foundation/questionContent';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { THEME } from '@/foundation/theme';
import { translator } from '@/foundation/translator';
import { sectionViews, sectionViewsNew } from './sections';
import { openSection } from './testKit';

/**
 * The order is fixed: texts first, pieces second. Tests that need just one of them pick it by
 * index. A kind without a view in either table throws with its name, so a gap in the tables is not
 * mistaken for a failed check.
 */
const views = (kind: keyof typeof EXAM_OBJ) => {
  const [texts, pieces] = [sectionViews[EXAM_OBJ[kind].key], sectionViewsNew[EXAM_OBJ[kind].key]];
  if (!texts || !pieces) throw new Error(kind);
  return [texts, pieces] as const;
};
/**
 * `piece` leaves `isFill` out unless it is true, so an ordinary segment has no such field when
 * saved answers are compared.
 */
const section = { key: 's', question: 'Answer.' };
const piece = (key: string, isFill = false) => ({ key, type: MATH_TYPE.Text, text: key, ...(isFill && { isFill }) });

/** Whether something has the colour of an answered question. */
const isGreen = () =>
  !!screen.root?.queryAll(({ props }) => StyleSheet.flatten(props.style)?.backgroundColor === THEME.BACKGROUND_VALID)
    .length;
/**
 * `place` counts the matches in the order of the tree. `getAllByText` already throws when nothing
 * matches, so the check here is for a place past the last match.
 */
const touch = (text: string | RegExp, place = 0) => {
  const found = screen.getAllByText(text)[place];
  if (!found) throw new Error(String(text));
  return fireEvent.press(found);
};
/**
 * `take` looks up the newest list at the moment of the call, so taking twice without a touch in
 * between chooses again from the same list.
 */
type Opened = Awaited<ReturnType<typeof openSection>>['opened'];
/** Chooses one of the answers that were offered last. */
const take = (opened: Opened, place: number) => act(async () => opened.at(-1)?.choose(opened.at(-1)?.answers[place]));

// The translator is shared by all tests here, so a test that switches to Khmer would otherwise
// change the texts that later tests look for.
afterEach(() => {
  translator.locale = 'en';
});

describe('true or false', () => {
  const data = [{ key: 'q', answerText: { key: true }, answer: { key: true } }];

  test.each(views('TRUE_FALSE'))('"False" is an answer, and a second touch on it changes nothing', async (View) => {
    const { saved } = await openSection(View, section, data);
    expect(isGreen()).toBe(false);
    for (const name of ['False', 'False', 'True']) await touch(name);
    // Three touches give two saves, since the second "False" equals the answer already there. It
    // also shows that `false` counts as an answer although it is falsy.
    expect(saved).toEqual([
      ['q', false],
      ['q', true],
    ]);
    expect(isGreen()).toBe(true);
  });

  test.each(views('TRUE_FALSE'))('the text "true" is none', async (View) => {
    translator.locale = 'kh';
    await openSection(View, section, data, { answers: { q: 'true' }, examViewOnly: true });
    // The stored value is a string and not the boolean, so the question stays unanswered: nothing
    // is green and no radio is checked, while the right answer is still pointed out once.
    expect(isGreen()).toBe(false);
    expect(screen.queryByRole('radio', { checked: true })).toBeNull();
    expect(screen.getAllByLabelText('ចម្លើយត្រឹមត្រូវ')).toHaveLength(1);
    expect(screen.getByText('ខុស')).toBeTruthy();
  });
});

describe('matching', () => {
  // Each question carries its answer both as text and as a segment, so the same data fits both
  // views.
  const question = (key: string, answer: string) => ({
    key,
    question: `<p>${key}</p>`,
    answerText: answer,
    textQuestions: [piece(key)],
    answerOptions: [piece(answer)],
  });
  // The last two share the text "zwei" but have different keys, which is what tells a comparison
  // of texts from a comparison of keys.
  const data = [question('one', 'ein'), question('two', 'zwei'), question('three', 'zwei')];

  test.each(views('MATCHING'))('the question that belongs to the answer is stored whole', async (View) => {
    const { saved, opened } = await openSection(View, section, data);
    // The third question has place 2 and so the letter C. The second dot of the pattern stands for
    // whichever single character separates label and text.
    expect(screen.getByText(/^C\..zwei/)).toBeTruthy();
    await touch('Choose an answer');
    expect(opened[0]?.answers).toEqual(data);
    // The second choice of the same answer adds no save. After it, slot one shows a word instead
    // of the prompt, so the next touch on the first "Choose an answer" reaches slot two.
    await take(opened, 1);
    await take(opened, 1);
    // The same answer can be right for two questions.
    await touch('Choose an answer');
    await take(opened, 1);
    expect(saved).toEqual([
      ['one', data[1]],
      ['two', data[1]],
    ]);
  });

  test.each([
    ['a text is right wherever it comes from', views('MATCHING')[0], 2, 0],
    ['only its own question is right', views('MATCHING')[1], 1, 1],
  ])('who only looks: %s', async (_, View, right, wrong) => {
    // Question three holds the answer of question two. By text, "zwei" equals "zwei" and both are
    // right. By key, "two" differs from "three", which leaves one right and one wrong. Question
    // one has no answer and gets no mark.
    const answers = { two: data[1], three: data[1] };
    await openSection(View, section, data, { answers, examViewOnly: true });
    expect(screen.queryAllByLabelText('Right answer')).toHaveLength(right);
    expect(screen.queryAllByLabelText('Wrong answer')).toHaveLength(wrong);
  });

  test.each(views('MATCHING'))('an answer that was stored as a number can be read and chosen', async (View) => {
    // The cast is needed because the types want a string here, while the stored data has the
    // number 12.
    const stored = { ...question('one', 'ein'), answerText: 12, answerOptions: [{ ...piece('x'), text: 12 }] };
    const { saved, opened } = await openSection(View, section, [stored] as unknown as typeof data);
    expect(screen.getByText(/^A\..12/)).toBeTruthy();
    await touch('Choose an answer');
    await take(opened, 0);
    expect(saved).toEqual([['one', stored]]);
  });

  test('after the last letter the answers are numbered', async () => {
    // Places run from 0 to 33. Place 32 still has a letter, "AG", and place 33 has none, so it
    // shows its number, 33 + 1 = 34.
    const many = Array.from({ length: 34 }, (_, place) => question(`q${place}`, `a${place}`));
    await openSection(views('MATCHING')[0], section, many);
    expect(screen.getByText('AG. a32')).toBeTruthy();
    expect(screen.getByText('34. a33')).toBeTruthy();
  });
});

describe('the gaps of a sentence', () => {
  // The names become `answers` for the text view and segments with `isFill` for the pieces view.
  // The segment "I" is plain text and makes no gap.
  const words = (key: string, ...names: readonly string[]) => ({
    key,
    answers: names.map((name) => ({ key: name, name })),
    textQuestions: [piece('I'), ...names.map((name) => piece(name, true))],
  });
  const data = [words('q', 'walk', 'read', 'sing'), words('other', 'swim')];
  // Shortens each pick to "gap: word", so "read: sing" means that the word "sing" sits in the gap
  // meant for "read".
  const picks = (answer: unknown) =>
    (answer as readonly { key: string; optionKey: string }[]).map(({ key, optionKey }) => `${optionKey}: ${key}`);

  test.each(views('SENTENCE'))('keep their place in the answer, whatever comes into them', async (View) => {
    // With one sentence the list has just its three words, so word 0 is "walk", 1 is "read" and 2
    // is "sing".
    const { saved, opened } = await openSection(View, section, data.slice(0, 1));
    for (const [gap, word] of [
      [1, 1],
      [0, 0],
      [0, 0],
      [1, 2],
    ] as const) {
      // The pattern also matches words that are already chosen, so a filled slot still counts and
      // `gap` keeps pointing at the same slot.
      await touch(/Choose an answer|walk|read|sing/, gap);
      await take(opened, word);
    }
    // Four picks give three saves, because "walk" is put into its gap twice. The last pick
    // replaces "read" with "sing" at its old position in the list instead of adding an entry.
    expect(saved.map(([, answer]) => picks(answer))).toEqual([
      ['read: read'],
      ['read: read', 'walk: walk'],
      ['read: sing', 'walk: walk'],
    ]);
    expect(isGreen()).toBe(false);
    // Two of three gaps are filled, so the prompt is left in one slot. Filling it with "read"
    // turns the question green although the word is wrong there: being answered is about the
    // number of picks.
    await touch(/Choose an answer/);
    await take(opened, 1);
    expect(isGreen()).toBe(true);
  });

  test('a word is stored with the gap that it fills, and the words of other sentences are offered too', async () => {
    const [Texts, Pieces] = views('SENTENCE');
    const texts = await openSection(Texts, section, data);
    await touch('Choose an answer for the second');
    // Three words come from this sentence and one from the other, which makes "swim" the word at
    // place 3.
    expect(texts.opened[0]?.answers).toHaveLength(4);
    await take(texts.opened, 3);
    const word = { key: 'swim', name: 'swim' };
    const links = { optionKey: 'read', examQuestionKey: 'q', questionKey: 'q' };
    expect(texts.saved).toEqual([['q', [{ ...word, answerOptions: [word], ...links }]]]);
    await screen.unmount();

    const pieces = await openSection(Pieces, section, data);
    await touch('Choose an answer', 1);
    await take(pieces.opened, 3);
    // The prompt is the same in each gap here, so the second gap is found by its place. The saved
    // segment has no `value`, which is added for the sheet alone.
    expect(pieces.saved).toEqual([['q', [{ ...piece('swim', true), answerOptions: [piece('swim', true)], ...links }]]]);
  });

  test('two quick picks are both kept', async () => {
    const { saved, opened } = await openSection(views('SENTENCE')[0], section, data);
    await touch('Choose an answer for the first');
    await touch('Choose an answer for the second');
    // Both lists are opened before either choice is made, so the second choice has to build on the
    // result of the first and not on the picks from when its list was opened.
    await act(async () => opened.forEach(({ choose, answers }, place) => choose(answers[place])));
    expect(picks(saved.at(-1)?.[1])).toEqual(['walk: walk', 'read: read']);
  });

  test('a sentence without gaps needs no answer', async () => {
    // No gaps and no picks compare as 0 >= 0, which counts as answered.
    await openSection(views('SENTENCE')[0], section, [{ key: 'q' }]);
    expect(isGreen()).toBe(true);
  });
});

describe('the things in a picture', () => {
  const thing = (key: string) => ({ key, answerText: key, answerOptions: [piece(key)] });
  const data = [thing('mango'), thing('cat')];
  // A stored name is a list with one entry: `key` says which question was chosen, and
  // `questionKey` for which slot.
  const named = (slot: string, key: string) => [
    { answerOptions: [piece(key)], answerFiles: [], answerText: key, key, mathType: null, questionKey: slot },
  ];

  test.each(views('PICTURE_DESCRIPTION'))('are answered when each has a name', async (View) => {
    // The slot for "cat" already has a name, so the prompt is left in the "mango" slot alone. That
    // the stored name is wrong does not keep the section from turning green at the end.
    const { saved, opened } = await openSection(View, section, data, { answers: { cat: named('cat', 'mango') } });
    expect(isGreen()).toBe(false);
    await touch('Choose an answer');
    await take(opened, 0);
    await take(opened, 0);
    expect(saved).toEqual([['mango', named('mango', 'mango')]]);
    expect(isGreen()).toBe(true);
  });

  test.each(views('PICTURE_DESCRIPTION'))(
    'who only looks sees what is wrong, and what would be right',
    async (View) => {
      const answers = { mango: named('mango', 'cat') };
      await openSection(View, section, data, { answers, examViewOnly: true });
      // One thing has the wrong name and the other has none, and both count as wrong. The right
      // answer is shown just for the one that was named.
      expect(screen.getAllByLabelText('Wrong answer')).toHaveLength(2);
      expect(screen.getAllByText('Answer:')).toHaveLength(1);
    },
  );
});
