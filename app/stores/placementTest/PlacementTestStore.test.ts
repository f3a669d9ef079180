/*
 * Runs the skill-by-skill placement test against stored documents: starting, drawing questions,
 * handing in a skill and finishing with reading. Each test goes through `open`, which loads the
 * student's test info into a new store, since the store's other methods depend on that info.
 * Results are checked in the documents as well as in the store, because progress has to survive a
 * new store.
 */
import { createStores } from '..';
import { PlacementTestStore } from './PlacementTestStore';
import type { SkillQuestion, SkillSet } from './skillTests';
import { put, read } from '../testKit';

const student = { key: 's1', placementTestKey: 't1' };
const info = 'students/s1/placement_test/t1';
const questions = (count: number) => Array.from({ length: count }, (_, place) => ({ key: `q${place}` }));
const setOf = (skillKey: string, key: string, count: number) => ({ key, skillKey, questions: questions(count) });

// Each reading list holds a single set, so the random pick among sets can't change the outcome.
// The 30 words are more than a skill asks, which makes the drawing visible.
beforeEach(() =>
  put({
    'students/s1': { key: 's1' },
    [info]: {},
    'placement_test/vocabulary/vocabulary_pi/words': setOf('vocabulary', 'words', 30),
    'placement_test/reading/reading_b/easy': setOf('reading', 'easy', 8),
    'placement_test/reading/reading_p/fair': setOf('reading', 'fair', 8),
    'placement_test/reading/reading_u/hard': setOf('reading', 'hard', 8),
  }),
);

async function open() {
  const store = new PlacementTestStore(createStores());
  await store.fetchPlacementTestInfo(student.key, student.placementTestKey, () => {});
  return store;
}

async function draw(store: PlacementTestStore, skill: 'vocabulary' | 'reading') {
  // Stays empty if `fetchActivity` never calls back, since that method logs its errors instead of
  // throwing them.
  let drawn: readonly SkillQuestion[] = [];
  await store.fetchActivity(student, skill, (found) => (drawn = found));
  return drawn;
}

test('a skill has twelve questions, which stay the same, and the next one follows it', async () => {
  const opened: string[] = [];
  const navigation = { navigate: (route: string) => void opened.push(route) };
  const store = await open();
  await store.startTest(student, navigation);
  const drawn = await draw(store, 'vocabulary');
  expect(new Set(drawn.map(({ key }) => key)).size).toBe(12);
  // A new store finds the reference to the drawn set in the info and reads that set. A second
  // drawing from 30 words would hardly match.
  expect(await draw(await open(), 'vocabulary')).toEqual(drawn);

  // Places 0 to 4 are right, which makes the expected total 5.
  const answered = drawn.map((question, place) => ({ ...question, answer: { isCorrect: place < 5 } }));
  await store.submitTest(student, store.selectedActivity as SkillSet, answered, navigation);
  expect(opened).toEqual(['vocabulary', 'test_success']);
  expect(await read(info)).toMatchObject({ starting: true, testStatus: 'grammar', total_vocabulary: 5 });
  // Opened anew, because the first store still holds the info from before the start and would
  // begin with vocabulary again.
  await (await open()).startTest(student, navigation);
  expect(opened.at(-1)).toBe('grammar');
});

// The totals of the two earlier skills choose the reading list: 4 and 4 lead to `reading_b`, 5 and
// 5 to `reading_p`, 9 and 10 to `reading_u`.
test.each([
  [4, 4, 'easy'],
  [5, 5, 'fair'],
  [9, 10, 'hard'],
])('%i words and %i rules lead to a text that is %s, which ends the test', async (words, rules, text) => {
  await put({ [info]: { starting: true, total_vocabulary: words, total_grammar: rules } });
  const store = await open();
  const drawn = await draw(store, 'reading');
  expect(store.selectedActivity.key).toBe(text);
  expect(drawn).toHaveLength(8);

  // Six of the eight answers are right, hence the total of 6 and the 75 percent.
  const answered = drawn.map((question, place) => ({ ...question, answer: { isCorrect: place < 6 } }));
  await store.submitTest(student, store.selectedActivity as SkillSet, answered, { navigate: () => {} });
  expect(await read(info)).toMatchObject({ testStatus: null, total_reading: 6, level: { percent: 75 } });
  expect(await read('students/s1')).toMatchObject({ placementTestCompleted: true });
});
