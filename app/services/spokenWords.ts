import { stringToArray } from '@/foundation/commonUtils/texts';

export interface SpokenWord {
  /** What was heard in its place, or nothing. */
  readonly word: string;
  readonly correct: boolean;
}

/**
 * The first thing heard that has all words of a sentence in their places, word by word. What was said after them does
 * not matter, nor does anything but the letters A to Z.
 */
export function findSentence(sentence: string, alternatives: readonly string[]): readonly SpokenWord[] | undefined {
  const wanted = stringToArray(sentence);
  const compared = alternatives.map((alternative) => {
    const spoken = stringToArray(alternative);
    return wanted.map((word, at) => ({
      word: spoken[at] ?? '',
      correct: spoken[at]?.toLocaleLowerCase() === word.toLocaleLowerCase(),
    }));
  });
  return compared.find((words) => words.every(({ correct }) => correct));
}

/** The first thing heard that is exactly this word, whatever its capitals. */
export const findWord = (word: string, alternatives: readonly string[]): string | undefined =>
  alternatives.find((alternative) => alternative.toLowerCase() === word.toLowerCase());
