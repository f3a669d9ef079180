import type { Maybe } from '../records/common';
import { htmlToString } from './htmlToString';
import { asText } from './markup';

/** Finds real tags only: "a < b" and "x<y" have none. */
const TAG = /<\/?(?:a|b|br|div|em|font|h[1-6]|i|img|li|ol|p|span|strong|table|u|ul)(?:\s*\/?>|\s+[\w-]+\s*=)/i;

/** A stored text without HTML. Some programs of the school store HTML, others plain text, whose lines must stay. */
export function storedText(stored?: Maybe<string>): string {
  const text = asText(stored);
  return TAG.test(text) ? htmlToString(text) : text;
}
