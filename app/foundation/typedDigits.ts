/** The digits of a Khmer keyboard as those that the school stores. */
export const latinDigits = (typed: string): string =>
  typed.replace(/[\u17e0-\u17e9]/g, (digit) => String(digit.charCodeAt(0) - 0x17e0));

/** A score as it can be counted: without a sign, and with a point for a decimal comma. */
export const decimalOf = (typed: string): string =>
  latinDigits(typed)
    .replace(',', '.')
    .replace(/[-+\u2212]/g, '');
