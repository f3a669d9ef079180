import type { Maybe } from '../records/common';
import { decodeEntities, isBlock, partsOf, type Tag } from './markup';

/** Stands where a block begins or ends. Several in a row are one end of a line. */
const EDGE = '\f';

function replacement({ name, closes }: Tag): string {
  if (name === 'li' && !closes) return `${EDGE}• `;
  if (name === 'br') return '\n';
  if ((name === 'td' || name === 'th') && closes) return ' ';
  return isBlock(name) ? EDGE : '';
}

/** What a reader sees of a piece of HTML, without any formatting: a line for each paragraph, entry or row. */
export const htmlToString = (html?: Maybe<string>): string =>
  decodeEntities(
    Array.from(partsOf((html ?? '').replace(/\s+/g, ' ')), (part) =>
      typeof part === 'string' ? part : replacement(part),
    )
      .join('')
      .replace(/• \f[ \f]*/g, '• ')
      .replace(/ ?\f[ \f]*/g, '\n')
      .replace(/ ?\n ?/g, '\n')
      .replace(/\n\n/g, '\n'),
  ).trim();
