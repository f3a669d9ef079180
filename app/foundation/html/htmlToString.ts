import type { Maybe } from '../records/common';
import { asText, decodeEntities, isBlock, partsOf, type Tag } from './markup';

/** Marks where a block begins or ends. Several in a row make one line break. */
const EDGE = '\f';

function replacement({ name, closes }: Tag): string {
  if (name === 'li' && !closes) return `${EDGE}• `;
  if (name === 'br') return '\n';
  if ((name === 'td' || name === 'th') && closes) return ' ';
  return isBlock(name) ? EDGE : '';
}

/** The text of a piece of HTML without its formatting. Each paragraph, list entry or table row has a line. */
export const htmlToString = (html?: Maybe<string>): string =>
  decodeEntities(
    Array.from(partsOf(asText(html).replace(/\s+/g, ' ')), (part) =>
      typeof part === 'string' ? part : replacement(part),
    )
      .join('')
      .replace(/• \f[ \f]*/g, '• ')
      .replace(/ ?\f[ \f]*/g, '\n')
      .replace(/ ?\n ?/g, '\n')
      .replace(/\n\n/g, '\n'),
  ).trim();
