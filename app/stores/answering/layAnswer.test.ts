import type { Act } from '@/foundation/records';
import type { PickedFile } from '@/platform/pickers';
import { type Given, withAnswer } from './givenAnswers';
import { layAnswer } from './layAnswer';

const pick = (...keys: readonly string[]) => keys.map((key) => ({ key }));
/** Words in gaps: `{ one: 'river' }`. */
const gaps = (words: Readonly<Record<string, string>>) =>
  Object.entries(words).map(([optionKey, key]) => ({ key, optionKey }));
const fields = (words: Readonly<Record<string, string>>) =>
  Object.entries(words).map(([answerFieldKey, key]) => ({ key, answerFieldKey }));
const essay = (answer: string, ...files: readonly string[]) => ({ answer, answerFiles: pick(...files) });

// What the school had, what was answered here, what the school has when that arrives, and what it has afterwards.
test.each([
  ['nothing before', null, pick('a'), undefined, pick('a')],
  ['a pick', pick('a'), pick('b'), pick('a'), pick('b')],
  ['a pick that has arrived', pick('a'), pick('b'), pick('b'), pick('b')],
  ['a yes that becomes a no', true, false, true, false],
  ['a word in each of two gaps', null, gaps({ one: 'x' }), gaps({ two: 'y' }), gaps({ two: 'y', one: 'x' })],
  [
    'a word that was put elsewhere',
    fields({ one: 'x' }),
    fields({ two: 'x' }),
    fields({ one: 'x' }),
    fields({ two: 'x' }),
  ],
  ['a text', essay('One'), essay('Two'), essay('One'), essay('Two')],
  ['a text here and a photo there', essay(''), essay('Two'), essay('', 'photo'), essay('Two', 'photo')],
  ['a photo here and a text there', essay(''), essay('', 'photo'), essay('Two'), essay('Two', 'photo')],
  ['a photo less', essay('One', 'a', 'b'), essay('One', 'b'), essay('Two', 'a', 'b', 'c'), essay('Two', 'b', 'c')],
  ['a text on each device', essay('One'), essay('Here'), essay('There'), essay('There\nHere')],
  ['a text that goes on from the other', essay(''), essay('One and two'), essay('One'), essay('One and two')],
])('an answer is laid over that of the school: %s', (_case, before, now, stored, after) => {
  for (const isLater of [true, false]) expect(layAnswer(stored, { now, before: [before] }, isLater)).toEqual(after);
});

test.each([
  ['one option', pick('a'), pick('b'), pick('c'), 1, pick('b'), pick('c')],
  ['two options', pick('a'), pick('a', 'b'), pick('a', 'c'), 2, pick('c', 'b'), pick('a', 'c')],
  ['one gap', null, gaps({ one: 'x' }), gaps({ one: 'y' }), 1, gaps({ one: 'x' }), gaps({ one: 'y' })],
  [
    'one word in two fields',
    null,
    fields({ one: 'x' }),
    fields({ two: 'x' }),
    1,
    fields({ one: 'x' }),
    fields({ two: 'x' }),
  ],
  [
    'a word that was moved to the field in which the other one is',
    fields({ one: 'x' }),
    fields({ two: 'x' }),
    fields({ one: 'x', two: 'y' }),
    1,
    fields({ two: 'x' }),
    fields({ two: 'y', one: 'x' }),
  ],
  ['yes or no', null, true, false, 1, true, false],
])(
  'if both have changed the same, the later pick stays: %s',
  (_case, before, now, stored, room, ifLater, ifEarlier) => {
    expect(layAnswer(stored, { now, before: [before], room }, true)).toEqual(ifLater);
    expect(layAnswer(stored, { now, before: [before], room }, false)).toEqual(ifEarlier);
  },
);

test.each([
  ['an earlier try that has arrived', ['', 'On'], 'One', 'On', 'One'],
  ['an earlier try below the text of someone else', ['', 'On'], 'One', 'There\nOn', 'There\nOne'],
  ['an earlier try above the text of someone else', ['', 'On'], 'One', 'On\nThere', 'There\nOne'],
  ['an earlier try between others', ['', 'On'], 'One', 'Once\nOn\nThere', 'Once\nThere\nOne'],
  ['the latest of several tries', ['On', 'On\nTw'], 'On\nTwo', 'On\nTw\nThere', 'There\nOn\nTwo'],
  ['its own text below that of someone else', [''], 'One', 'There\nOne', 'There\nOne'],
])('a text whose answer was lost stands there once: %s', (_case, before, now, stored, after) => {
  const change = { now: { answer: now }, before: before.map((answer) => ({ answer })) };
  expect(layAnswer({ answer: stored }, change, true)).toEqual({ answer: after });
});

test('what has arrived gives way to everything that is stored later', () => {
  const arrived = { hasArrived: true, before: [essay('')] };
  expect(layAnswer(essay(''), { now: essay('One'), ...arrived }, true)).toEqual(essay('One'));
  expect(layAnswer(essay('Two'), { now: essay('One'), ...arrived }, true)).toEqual(essay('Two'));
});

test.each([
  ['this device has not seen', 0, [], pick('a')],
  ['this device has seen before', 7, [], pick('b')],
  ['this device has sent itself', 0, pick('b', 'a'), pick('b')],
])('a pick gives way to a later one that equals the one before it, and that %s', (_case, seen, tries, after) => {
  const before = [pick('a'), ...tries.map((tried) => [tried])];
  const what = { question: { $ref: 'q' }, answer: pick('b'), before, seenAt: new Date(seen), room: 1 };
  const act = { at: new Date(5), what, state: 'going' } as unknown as Act<Given, PickedFile>;
  expect(withAnswer({ answer: pick('a'), at: new Date(7) }, act).answer).toEqual(after);
});
