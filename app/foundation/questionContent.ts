import { asText } from './html/markup';
import type { Keyed, Maybe, StatusRecord } from './records/common';

/** The kinds of segments in a question. The first two are also kinds of whole questions. */
export const MATH_TYPE = {
  Text: { key: 1, text: 'Text' },
  Math: { key: 2, text: 'MathType' },
  FillText: { key: 3, text: 'Fill Text' },
  FillMath: { key: 4, text: 'Fill Math' },
  Tab: { key: 5, text: 'Tab' },
  Enter: { key: 10, text: 'Enter' },
} as const satisfies Record<string, StatusRecord>;

/** A piece of a question or an answer: HTML, TeX, or the right answer for a blank. */
export interface ContentSegment extends Keyed {
  readonly type?: Maybe<StatusRecord>;
  readonly text?: Maybe<string>;
  /** Marks a blank of any kind. */
  readonly isFill?: boolean;
}

const isOf = (...kinds: readonly StatusRecord[]) => {
  const keys = kinds.map(({ key }) => key);
  return ({ type }: ContentSegment) => !!type && keys.includes(type.key);
};
const isFillKind = isOf(MATH_TYPE.FillText, MATH_TYPE.FillMath);

export const isTab = isOf(MATH_TYPE.Tab);
export const isEnter = isOf(MATH_TYPE.Enter);
export const isFormula = isOf(MATH_TYPE.Math, MATH_TYPE.FillMath);

const FORMULAS: readonly unknown[] = [MATH_TYPE.Math.text, MATH_TYPE.FillMath.text];

/** Whether questions have formulas anywhere. Takes them in any form: a whole exam, its sections or a single text. */
export const holdFormulas = (content: unknown): boolean =>
  typeof content === 'object' &&
  content !== null &&
  (('text' in content && FORMULAS.includes(content.text)) || Object.values(content).some(holdFormulas));

export const isBlank = (piece: ContentSegment) => !!piece.isFill || isFillKind(piece);

const END = '\0';

/**
 * What stands between the delimiters `$`, `$$`, `\(` and `\)`. `\$` is a dollar sign, and `\\(` a new line that begins
 * with a bracket: neither is a delimiter.
 */
const splitAtDelimiters = (stored: string) =>
  asText(stored)
    .replace(/(\$+|\\[()])|\\+[^\\]?/g, (found, delimiter?: string) => (delimiter ? END : found))
    .split(END);

/** Turns a stored formula into TeX: without its delimiters, and with the words around it as text. */
export function texOf(stored: string): string {
  const parts = splitAtDelimiters(stored);
  const isMath = (index: number) => parts.length < 3 || index % 2 === 1;
  return parts
    .map((part, index) => (isMath(index) || !part.trim() ? part : `\\text{${part}}`))
    .join('')
    .trim();
}
