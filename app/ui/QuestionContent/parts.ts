import type { Maybe } from '@/foundation/records';
import { htmlToString } from '@/foundation/formatUtils';
import { type ContentSegment, isBlank, isEnter, isFormula, isTab, texOf } from '@/foundation/questionContent';

export interface Numbering {
  /** Blanks show what belongs into them. */
  isAnswer?: boolean;
  /** Blanks show the word that was chosen, or the question's number. */
  fillTheBlank?: boolean;
  /** The question's place in its list, from 0. */
  indexField?: number;
  selectedAnswer?: Maybe<Partial<ContentSegment>>;
}

export interface Part {
  readonly kind: 'tab' | 'enter' | 'gap' | 'formula' | 'text';
  /** HTML of a text, TeX of a formula, what a gap shows. */
  readonly text: string;
  /** Other parts stand on the same line, so a text may end it after each word. */
  readonly flows: boolean;
  /** What follows without a blank, such as a full stop: it must not begin a line. */
  readonly signs: string;
}

const gap = (number: number) => `.....(${number}).....`;

/** Signs at the beginning of an HTML text, behind its first tags. */
const FIRST_SIGNS = /^((?:\s|<[^>]*>)*)([.,;:!?)។៕៖]+)/;

/** The pieces of a question as they are drawn. */
export function partsOf(pieces: readonly ContentSegment[], numbering: Numbering): readonly Part[] {
  const { isAnswer, fillTheBlank, indexField = 0, selectedAnswer } = numbering;
  let blanks = 0;
  const kinds = pieces.map((piece): Pick<Part, 'kind' | 'text'> => {
    const text = piece.text ?? '';
    if (isTab(piece)) return { kind: 'tab', text: '' };
    if (isEnter(piece)) return { kind: 'enter', text: '' };
    if (isAnswer || !isBlank(piece))
      return isFormula(piece) ? { kind: 'formula', text: texOf(text) } : { kind: 'text', text };
    blanks += 1;
    if (!fillTheBlank) return { kind: 'gap', text: gap(blanks) };
    if (!selectedAnswer?.text) return { kind: 'gap', text: gap(indexField + 1) };
    const isMath = isFormula({ key: piece.key, ...selectedAnswer });
    return isMath
      ? { kind: 'formula', text: texOf(selectedAnswer.text) }
      : { kind: 'gap', text: htmlToString(selectedAnswer.text) };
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

/** The whole of it as a sentence. */
export const sentenceOf = (parts: readonly Part[]): string =>
  parts
    .map(({ kind, text, signs }) => (kind === 'text' ? htmlToString(text) : text) + signs)
    .filter(Boolean)
    .join(' ');
