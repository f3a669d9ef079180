import { stringToArray } from '@/foundation/commonUtils';

export interface TypedWord {
  readonly word: string;
  readonly correct: boolean;
}

/** Compares a typed text with the right one, word by word. Signs and digits don't matter, capitals do. */
export function compareWords(expected: string, typed: string) {
  const asked = stringToArray(expected);
  const given = stringToArray(typed).map((word, place): TypedWord => ({ word, correct: word === asked[place] }));
  const missing = asked.slice(given.length).map((): TypedWord => ({ word: '_', correct: false }));
  const words = [...given, ...missing];
  return { words, isCorrect: words.filter(({ correct }) => correct).length === asked.length };
}
