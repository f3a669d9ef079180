import type { ActivePlacementTest, PlacementTestQuestion, PlacementTestSet } from '@/foundation/records';
import { SUBJECT_DATA } from '@/foundation/tables/commonTables';
import { answerAfter } from './choosing';
import { subjectAfter, wayOf } from './parts';
import { shuffleSet } from './shuffling';

const { khmer, math, english } = SUBJECT_DATA;
const startDate = new Date();
const dezPart: ActivePlacementTest = { startDate, isDEZ: true, subject_type: khmer };
const iepPart: ActivePlacementTest = { startDate, isDEZ: false, subject_type: khmer };
const general: ActivePlacementTest = { startDate, isDEZ: false, subject_type: null };

test.each([
  ['a registration that waits', null, { used: false }, 0, 'info'],
  ['a test that is over', null, { used: true }, 0, null],
  ['nobody’s test', null, null, 0, null],
  ['a part with time left', dezPart, { subject_type: khmer }, 1, 'runner'],
  ['a part that was handed in, with time left', dezPart, { subject_type: math, used: true }, 1, 'info'],
  ['the same, long ago', iepPart, { subject_type: math, used: true }, -9999, 'info'],
  ['a DEZ part that ran out', dezPart, { subject_type: khmer }, 0, 'remaining'],
  ['an IEP part that ran out', iepPart, { subject_type: khmer }, -1, 'remaining'],
  ['a general test with time left', general, { used: false }, 1, 'runner'],
  ['a general test that ran out', general, { used: false }, 0, 'over'],
] as const)('%s leads to its place', (_, marker, registration, secondsLeft, way) => {
  expect(wayOf(marker, registration && { key: 'test', ...registration }, secondsLeft)).toBe(way);
});

test('each test has its subjects', () => {
  const follow = (marker: ActivePlacementTest): readonly (string | undefined)[] => {
    const subject_type = subjectAfter(marker);
    return subject_type ? [subject_type.enName, ...follow({ ...marker, subject_type })] : [];
  };
  expect([dezPart, iepPart, general].map(follow)).toEqual([['Math'], ['Math', 'English'], []]);
  expect(subjectAfter({ ...iepPart, subject_type: english })).toBeNull();
});

describe('an answer', () => {
  const options = ['a', 'b', 'c'].map((key) => ({ key, isCorrect: key !== 'c' }));
  const [a, b, c] = options as [object, object, object];
  const set = (kind: number, exam_type: PlacementTestSet['exam_type'] = { key: 'dez' }) => ({
    key: 'set',
    type: { key: kind },
    exam_type,
  });
  /** The answer after these entries were chosen one after the other, some of them for a field. */
  const choose = (
    of: PlacementTestSet,
    picks: readonly (readonly [object, string?])[],
    answers: PlacementTestQuestion['answers'] = options,
  ) =>
    picks.reduce<unknown>(
      (studentAnswer, [entry, field]) => answerAfter(of, { key: 'q', answers, studentAnswer }, entry, field),
      undefined,
    );

  test.each([
    ['is the option itself in a general test', set(1, null), [[a], [b]], b],
    ['is a list where the school lists answers', set(4), [[a], [b]], [b]],
    ['holds several ticks, and keeps the last one', set(1), [[a], [b], [a], [b]], [b]],
    [
      'stands in one field at a time',
      set(11),
      [
        [a, '1'],
        [b, '2'],
        [a, '2'],
      ],
      [{ ...a, answerFieldKey: '2' }],
    ],
    [
      'gives way in its field',
      set(11),
      [
        [a, '1'],
        [b, '2'],
        [c, '1'],
      ],
      [
        { ...c, answerFieldKey: '1' },
        { ...b, answerFieldKey: '2' },
      ],
    ],
  ] as const)('%s', (_, of, picks, expected) => {
    expect(choose(of, picks)).toEqual(expected);
  });

  test('that is another question comes without the answer to that one', () => {
    const other = { key: 'other', answerOptions: [], studentAnswer: { key: 'q' }, answer_date: startDate };
    expect(choose(set(3), [[other]], null)).toEqual({ key: 'other', answerOptions: [] });
  });
});

test('each applicant gets an order of their own, and the school knows the right one', () => {
  const entries = ['a', 'b', 'c', 'd'].map((key) => ({ key }));
  const questions = entries.map(({ key }) => ({ key, questions: entries, answers: entries }));
  const places = (list?: readonly { readonly shuffleOrder?: number }[] | null) =>
    list?.map(({ shuffleOrder }) => shuffleOrder);
  const [choice, fields] = [1, 11].map((key) => shuffleSet({ key: 'set', type: { key }, questions }).questions[0]);
  expect([places(choice?.questions), places(fields?.answers)]).toEqual([
    [0, 1, 2, 3],
    [0, 1, 2, 3],
  ]);
  expect(choice).toMatchObject({ answers: entries, correct_order_answer: [] });
  expect(fields?.correct_order_answer).toEqual(entries);
});
