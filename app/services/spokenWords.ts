import { toCardinal, toOrdinal } from 'n2words/en-US';
import { stringToArray } from '@/foundation/commonUtils/texts';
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

/** Typed texts have curly apostrophes, and blanks that nobody sees. */
const plain = (text: string) => text.toLowerCase().replace(/[‘’ʼ]/g, "'").replace(/\s+/g, ' ').trim();

/** The first text that is exactly this word. Capitals do not matter. */
export const findWord = (word: string, alternatives: readonly string[]): string | undefined =>
  alternatives.find((alternative) => plain(alternative) === plain(asText(word)));

/** "21", "12,000" or "3rd", but no part of "3.5" or "12:30". */
const NUMBER = /(^|\s)(\d+(?:,\d{3})*|[1-9]\d*(?:st|nd|rd|th))(?=[.,!?]*(?:\s|$)|-[a-z])/gi;
const MONEY = /\$(\d[\d,]*)(?:\.(\d\d))?/g;

const CARDINALS = [{ and: false }, { and: true }].map((how) => (digits: string) => toCardinal(digits, how));
/** "nineteen ninety-nine" for 1999. Other numbers stay what they are. */
const asYear = (digits: string) =>
  /^(1[1-9]|20)[1-9]\d$/.test(digits)
    ? `${toCardinal(digits.slice(0, 2))} ${toCardinal(digits.slice(2))}`
    : toCardinal(digits);

/** The ways to say a number. */
const WAYS = [...CARDINALS, asYear].flatMap((way) => [
  way,
  (digits: string) => way(digits).replace(/^one (?=hundred|thousand)/, 'a '),
  (digits: string) => way(digits).replace(/-/g, ' '),
]);

/**
 * Recognisers write "21" and "$10", so each text that may have been said is followed by "twenty-one", "twenty one" and
 * "ten dollars".
 */
export const withNumbersInWords = (alternatives: readonly string[]): readonly string[] => {
  const inWords = (text: string) => {
    const counted = text
      .replace(MONEY, (_all, dollars: string, cents?: string) => {
        const unit = dollars === '1' ? 'dollar' : 'dollars';
        return `${dollars} ${unit}${cents ? ` and ${Number(cents)} cents` : ''}`;
      })
      .replace(/(\d)%/g, '$1 percent');
    return WAYS.map((way) =>
      counted.replace(NUMBER, (_all, blank: string, number: string) => {
        const digits = number.replace(/\D/g, '');
        return blank + (/\d$/.test(number) ? way(digits) : toOrdinal(digits));
      }),
    );
  };
  return [...new Set(alternatives.flatMap((text) => [text, ...inWords(text)]))];
};
