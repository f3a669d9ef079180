import type { Maybe } from '../records/common';
import { htmlToString } from './htmlToString';

/** "a < b" and "x<y" hold none. */
const TAG = /<\/?(?:a|b|br|div|em|font|h[1-6]|i|img|li|ol|p|span|strong|table|u|ul)(?:\s*\/?>|\s+[\w-]+\s*=)/i;

/** A text as it reads. Some pages of the school store HTML, others what was typed, with its own lines and signs. */
export const storedText = (text?: Maybe<string>): string => (text && !TAG.test(text) ? text : htmlToString(text));
