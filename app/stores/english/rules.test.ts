/*
 * Checks the rules of the word games as plain functions, without a store or a cloud. Tables pair
 * an input with its verdict, and the card tests feed one result into the next call.
 */
import { isMatch, sortWord } from './boards';
import { gameOf } from './hangman';
import { compareWords } from './typedWords';

test.each([
  ['I like cats.', 'I, like... cats!', true, 'I like cats'],
  ['I like cats.', 'i like cats', false, 'i like cats'],
  ['I like cats.', 'I like', false, 'I like _'],
  ['I like cats.', 'I like cats very much', true, 'I like cats very much'],
  ['I like cats.', '', false, '_ _ _'],
  ["don't", 'dont', false, 'dont _'],
  ['3 cats', 'cats', true, 'cats'],
  ['១២៣', 'anything', true, 'anything'],
])('for "%s", "%s" is right: %s', (expected, typed, isRight, words) => {
  const compared = compareWords(expected, typed);
  expect([compared.isCorrect, compared.words.map(({ word }) => word).join(' ')]).toEqual([isRight, words]);
});

// Three wrong letters still allow a win, the fourth ends the game. A word without letters from A
// to Z is never won.
test.each([
  ['hello', 'HEL', { wrong: 0, isWon: null }],
  ['Hello', 'LOEH', { wrong: 0, isWon: true }],
  ['banana', 'XYZNAB', { wrong: 3, isWon: true }],
  ['banana', 'XYZW', { wrong: 4, isWon: false }],
  ['ice cream', 'ICERAM', { wrong: 0, isWon: true }],
  ['១២', '', { wrong: 0, isWon: null }],
])('"%s" after %s', (word, used, expected) => {
  expect(gameOf(word, Array.from(used))).toMatchObject(expected);
});

test('a hidden word shows what the keyboard does not have', () => {
  const { signs } = gameOf('T-shirt', ['T']);
  expect(signs.map(({ sign, isFound }) => (isFound ? sign : '_')).join('')).toBe('T-____T');
});

test('cards are told apart by their keys, not by their words', () => {
  const question = { key: 'a', question: 'Where?', answer: 'Here' };
  expect([isMatch({ group: question, key: 'a' }), isMatch({ group: question, key: 'b', answer: 'Here' })]).toEqual([
    true,
    false,
  ]);
  const word = { key: 'w', name: 'teacher', group: { key: 'person' } };
  const wrong = sortWord([], word, { key: 'place' });
  expect(wrong).toMatchObject([{ key: 'w', correct: false, category: { key: 'place' } }]);
  // Choosing the same category again takes the card back out.
  expect(sortWord(wrong, word, { key: 'place' })).toEqual([]);
  expect(sortWord([], word, { key: 'person' })).toMatchObject([{ correct: true }]);
});
