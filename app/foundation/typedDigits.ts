/** The digits of a Khmer keyboard as those that the school stores. */
export const latinDigits = (typed: string): string =>
  typed.replace(/[\u17e0-\u17e9]/g, (digit) => String(digit.charCodeAt(0) - 0x17e0));

/**
 * Whether this is the stored id that somebody typed. A spreadsheet may have taken an id for a number, which loses the
 * zeros in front.
 */
export const isTypedId = (stored: unknown, typed: string): boolean =>
  typeof stored === 'number' ? String(stored) === typed.replace(/^0+(?=\d)/, '') : stored === typed;

/** A score as it can be counted: without a sign, and with a point for a decimal comma. */
export const decimalOf = (typed: string): string =>
  latinDigits(typed)
    .replace(',', '.')
    .replace(/[-+\u2212]/g, '');
