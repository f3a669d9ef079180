import { recogniser } from '@/platform/speech/memory';
import { say } from '@/platform/speech/say';
import { type Heard, SpeakingTry } from './SpeakingTry';
import { findSentence, findWord, withNumbersInWords } from './spokenWords';

beforeEach(() => {
  jest.useFakeTimers();
  recogniser.problem = undefined;
});
afterEach(() => jest.useRealTimers());

function hold(sentence: string, keepsMatch = false) {
  const verdicts: Heard<unknown>[] = [];
  const onSpeech = jest.fn();
  const attempt = new SpeakingTry({
    find: (alternatives) => findSentence(sentence, alternatives),
    keepsMatch,
    onSpeech,
    onVerdict: (heard) => verdicts.push(heard),
  });
  attempt.hold();
  return { attempt, verdicts, onSpeech };
}
const wait = (milliseconds = 1000) => jest.advanceTimersByTime(milliseconds);

test('a sentence counts when it was said, also a moment after the microphone was let go', () => {
  const { attempt, verdicts, onSpeech } = hold('The river is wide.');
  say(['the river'], 'partial');
  attempt.release();
  wait(900);
  say(['the liver is wide', 'The river is wide today']);
  expect(verdicts).toEqual([]);
  wait(100);
  expect(verdicts).toMatchObject([{ isJudged: true, partialResults: ['the river'], results: [] }]);
  expect(verdicts[0]!.match).toHaveLength(4);
  expect(onSpeech).toHaveBeenCalledTimes(1);

  // By now the microphone is closed.
  say(['the river is wide']);
  attempt.release();
  wait();
  expect(verdicts).toHaveLength(1);
});

test('of many texts that may have been said, the likeliest few are told', () => {
  const { attempt, verdicts } = hold('good evening');
  const texts = Array.from({ length: 100 }, (_, place) => `good evening ${place}`);
  say(texts, 'partial');
  say(texts);
  attempt.release();
  wait();
  expect(verdicts).toMatchObject([{ partialResults: texts.slice(0, 5), results: texts.slice(0, 5) }]);
});

test.each([
  ['an exercise judges what was heard last', false, undefined],
  ['a conversation goes on with what was right once', true, expect.anything()],
])('%s', (_name, keepsMatch, match) => {
  const { attempt, verdicts } = hold('good evening', keepsMatch);
  say(['good evening']);
  say(['good evening to you']);
  say(['what']);
  attempt.release();
  wait();
  expect(verdicts[0]!.match).toEqual(match);
});

test('silence is no answer, and a device that can’t listen says why', () => {
  const silent = hold('hello');
  silent.attempt.release();
  wait();
  expect(silent.verdicts).toMatchObject([{ isJudged: false, match: undefined, problem: undefined }]);

  recogniser.problem = 'not-allowed';
  const deaf = hold('hello');
  deaf.attempt.release();
  wait();
  expect(deaf.verdicts).toMatchObject([{ isJudged: false, problem: 'not-allowed' }]);

  // In a browser without a recogniser, a test can still speak.
  for (const said of ['hello', 'goodbye']) {
    const heard = hold('hello');
    say([said]);
    heard.attempt.release();
    wait();
    expect(heard.verdicts).toMatchObject([{ isJudged: true, problem: undefined }]);
  }
});

test('a try that another page covers has no verdict, and leaves the microphone to the next one', () => {
  const covered = hold('hello');
  say(['hello']);
  covered.attempt.release();
  const next = hold('goodbye');
  covered.attempt.cancel();
  say(['goodbye']);
  next.attempt.release();
  wait();
  expect(covered.verdicts).toEqual([]);
  expect(next.verdicts).toMatchObject([{ isJudged: true }]);
});

test.each([
  ['Hello, world!', 'hello world again', true],
  ['Hello, world!', 'hello', false],
  ['It’s fine', "it's fine", true],
  ['It’s fine', 'its fine', false],
  ['I have 2 cats', 'I have 2 cats', true],
  ['I have 2 cats', 'I have two cats', false],
  ['123', 'anything', true],
  ['I am twenty-one, she is ninety', 'I am 21, she is 90.', true],
  ['It costs ten', 'it costs 10.50', false],
  ['It starts at ten', 'it starts at 10:30', false],
  ['A book for ten dollars', 'a book for $10', true],
  ['It costs one dollar and fifty cents', 'it costs $1.50.', true],
  ['The third and the twenty-first of May', 'the 3rd and the 21st of May', true],
  ['A hundred and five boats, twelve thousand people', '105 boats 12,000 people', true],
  ['One hundred five of us were born in nineteen ninety-nine', '105 of us were born in 1999', true],
  ['Half is fifty percent', 'half is 50%', true],
])('“%s” said as “%s”: %s', (sentence, heard, isRight) =>
  expect(Boolean(findSentence(sentence, withNumbersInWords([heard])))).toBe(isRight),
);

test.each([
  ['Apple', ['APPLE'], true],
  ['Apple', ['apples', 'an apple', 'apple.'], false],
  ['ice cream', ['I scream', 'Ice Cream'], true],
  ['ice cream', ['ice-cream', 'icecream'], false],
  ['Twenty-one', ['21'], true],
  ['twenty one', ['21'], true],
  ['don’t', ["don't"], true],
  ['banana ', ['banana'], true],
])('the word “%s” among %j: %s', (word, heard, isRight) =>
  expect(Boolean(findWord(word, withNumbersInWords(heard)))).toBe(isRight),
);
