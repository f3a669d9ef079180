import { asText } from './html/markup';

/** The digits of a Khmer keyboard as those that the school stores. */
export const latinDigits = (typed: string): string =>
  typed.replace(/[\u17e0-\u17e9]/g, (digit) => String(digit.charCodeAt(0) - 0x17e0));

const idOf = (written: unknown) =>
  asText(written)
    .trim()
    .replace(/^0+(?=\d)/, '');

/**
 * Whether this is the stored id that somebody typed. A spreadsheet may have taken it for a number, which loses the zeros in
 * front, and a blank behind it shows nowhere.
 */
export const isTypedId = (stored: unknown, typed: string): boolean => idOf(stored) === idOf(typed);

/**
 * A number as offices store it, also as a text such as "82,5 ". Undefined for what can't be counted: nobody knows whether
 * "1,300" is 1.3 or 1300.
 */
export function storedNumber(stored: unknown): number | undefined {
  if (typeof stored === 'number') return Number.isFinite(stored) ? stored : undefined;
  const text = latinDigits(asText(stored)).trim();
  return /^-?\d+(\.\d+|,\d\d?)?$/.test(text) ? Number(text.replace(',', '.')) : undefined;
}

/** A score as it can be counted: without a sign, and with a point for a decimal comma. */
export const decimalOf = (typed: string): string =>
  latinDigits(typed)
    .replace(',', '.')
    .replace(/[-+\u2212]/g, '');
