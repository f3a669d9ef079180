import { stringToArray } from '@/foundation/commonUtils/texts';
import { numberInWords } from '@/foundation/formatUtils';
import { asText } from '@/foundation/html/markup';

export interface SpokenWord {
  /** The word that was heard in this place, or an empty text. */
  readonly word: string;
  readonly correct: boolean;
}

/**
 * The first text that has every word of the sentence in its place. Further words after these do not matter, nor do
 * signs other than the letters A to Z.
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

/** The first text that is exactly this word. Capitals do not matter. */
export const findWord = (word: string, alternatives: readonly string[]): string | undefined =>
  alternatives.find((alternative) => alternative.toLowerCase() === asText(word).toLowerCase());

/** A whole number below 100, but no part of "10,000", "3.5", "12:30" or "$5". */
const SMALL_NUMBER = /(^|\s)(\d|[1-9]\d)(?=[.,!?]*(?:\s|$)|-[a-z])/gi;

/** Recognisers write "21", so each text that may have been said is followed by "twenty-one" and "twenty one". */
export const withNumbersInWords = (alternatives: readonly string[]): readonly string[] => {
  const inWords = (text: string, hyphen: string) =>
    text.replace(
      SMALL_NUMBER,
      (_all, blank: string, digits: string) => blank + numberInWords(Number(digits)).replace('-', hyphen),
    );
  return [...new Set(alternatives.flatMap((text) => [text, inWords(text, '-'), inWords(text, ' ')]))];
};
