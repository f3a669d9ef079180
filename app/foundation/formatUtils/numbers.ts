import { storedNumber } from '../typedDigits';

/** Like `toNumber`, but `NaN` for a text that is no number. */
export const toNumberOrNaN = (value: unknown): number =>
  value === null || value === undefined || value === '' ? 0 : Number(value);

/** 1,234.50 */
export function formatMoney(amount: unknown, decimals = 2, decimalMark = '.', thousandsMark = ','): string {
  const value = storedNumber(amount) ?? 0;
  const places = Number.isNaN(decimals) ? 2 : Math.abs(decimals);
  const [whole = '0', fraction] = Math.abs(value).toFixed(places).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, thousandsMark);
  return `${value < 0 ? '-' : ''}${grouped}${fraction ? decimalMark + fraction : ''}`;
}

/** A score of 100 as a band of 90, down to the half: 65 gives 58.5. */
export function formatBandScore(score: number): string {
  const [whole, decimals] = formatMoney((9 * score) / 10).split('.');
  return `${whole}.${Number(decimals) >= 50 ? 5 : 0}`;
}

const UNITS = [
  [1e18, 'E'],
  [1e15, 'P'],
  [1e12, 'T'],
  [1e9, 'G'],
  [1e6, 'M'],
  [1e3, 'k'],
] as const;

/** 1.2k */
export function nFormatter(number: number | null | undefined, digits = 1): string | 0 {
  if (typeof number !== 'number' || Number.isNaN(number)) return 0;
  const [size, symbol] = UNITS.find(([least]) => number >= least) ?? [1, ''];
  return `${Number((number / size).toFixed(digits))}${symbol}`;
}

const ORDINALS =
  'zeroth first second third fourth fifth sixth seventh eighth ninth tenth eleventh twelfth thirteenth fourteenth fifteenth sixteenth seventeenth eighteenth nineteenth'.split(
    ' ',
  );
const TENS = ['twent', 'thirt', 'fort', 'fift', 'sixt', 'sevent', 'eight', 'ninet'];

/** "twenty-first" for 21. From 100 on, the number itself. */
export function numToStr(n: number): string {
  const tens = TENS[Math.floor(n / 10) - 2];
  if (!tens) return ORDINALS[n] ?? String(n);
  return n % 10 === 0 ? `${tens}ieth` : `${tens}y-${ORDINALS[n % 10]}`;
}

/** The ending of an English word that is counted. */
export const addS = (n: unknown): string => (typeof n === 'number' && n > 1 ? 's' : '');
