import type { Maybe } from '@/foundation/records';
import { asText } from '@/foundation/html/markup';
import { htmlToString } from '@/foundation/formatUtils';
import { spokenFormula } from '@/foundation/spokenFormula';
import { type ContentSegment, isBlank, isEnter, isFormula, isTab, texOf } from '@/foundation/questionContent';

export interface Numbering {
  /** Blanks show the right answer. */
  isAnswer?: boolean;
  /** Blanks show the chosen word, or the number of the question. */
  fillTheBlank?: boolean;
  /** The index of the question in its list. */
  indexField?: number;
  selectedAnswer?: Maybe<Partial<ContentSegment>>;
}

export interface Part {
  readonly kind: 'tab' | 'enter' | 'gap' | 'formula' | 'text';
  /** HTML for a text, TeX for a formula, or the content of a blank. */
  readonly text: string;
  /** Other parts follow on the same line, so a line can end after each word of this text. */
  readonly flows: boolean;
  /** Signs that follow without a space, such as a full stop, and must not start a new line. */
  readonly signs: string;
}

const gap = (number: number) => `.....(${number}).....`;

/** Signs at the beginning of an HTML text, after its first tags. */
const FIRST_SIGNS = /^((?:\s|<[^>]*>)*)([.,;:!?)។៕៖]+)/;

/** Prepares the segments of a question for drawing. */
export function partsOf(pieces: readonly ContentSegment[], numbering: Numbering): readonly Part[] {
  const { isAnswer, fillTheBlank, indexField = 0, selectedAnswer } = numbering;
  const chosen = asText(selectedAnswer?.text);
  let blanks = 0;
  const kinds = pieces.map((piece): Pick<Part, 'kind' | 'text'> => {
    const text = asText(piece.text);
    if (isTab(piece)) return { kind: 'tab', text: '' };
    if (isEnter(piece)) return { kind: 'enter', text: '' };
    if (isAnswer || !isBlank(piece))
      return isFormula(piece) ? { kind: 'formula', text: texOf(text) } : { kind: 'text', text };
    blanks += 1;
    if (!fillTheBlank) return { kind: 'gap', text: gap(blanks) };
    if (!chosen) return { kind: 'gap', text: gap(indexField + 1) };
    const isMath = isFormula({ key: piece.key, ...selectedAnswer });
    return isMath ? { kind: 'formula', text: texOf(chosen) } : { kind: 'gap', text: htmlToString(chosen) };
  });
  const isLineEnd = (part?: Pick<Part, 'kind'>) => !part || part.kind === 'enter';
  const holdsSigns = (part?: Pick<Part, 'kind'>) => part?.kind === 'gap' || part?.kind === 'formula';
  return kinds.map((part, index) => {
    const [before, next] = [kinds[index - 1], kinds[index + 1]];
    const isText = part.kind === 'text';
    return {
      kind: part.kind,
      text: isText && holdsSigns(before) ? part.text.replace(FIRST_SIGNS, '$1') : part.text,
      flows: !isLineEnd(before) || !isLineEnd(next),
      signs: holdsSigns(part) && next?.kind === 'text' ? (FIRST_SIGNS.exec(next.text)?.[2] ?? '') : '',
    };
  });
}

const HEARD: Partial<Record<Part['kind'], (text: string) => string>> = { text: htmlToString, formula: spokenFormula };

/** The question as a plain sentence. */
export const sentenceOf = (parts: readonly Part[]): string =>
  parts
    .map(({ kind, text, signs }) => (HEARD[kind]?.(text) ?? text) + signs)
    .filter(Boolean)
    .join(' ');
