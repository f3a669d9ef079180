import { hasNotch } from '@/platform/window';
import { summaryOf } from './commonUtils';
import { dayjs, toDate, type Time } from './dates';
import { textIn } from './formatUtils';
import { asText } from './html/markup';
import type { Maybe } from './records/common';
import type { TrainingSchoolFee } from './records/fees';
import type { GradeSheetKind } from './records/grades';
import type { Blank, TrainingFeeSummary } from './records/summaries';
import { schoolTime } from './schoolTime';
import { GRADE_SHEET_TYPES } from './tables/commonTables';

export { shuffle, userObj } from './commonUtils';
export { htmlToString } from './formatUtils';

/** Whether two objects hold the same in the given fields, or in all. Functions count as equal. */
export function isEquivalent<T extends object>(first: T, second: T, keys?: readonly (keyof T)[]): boolean {
  const names = keys ?? (Object.keys(first) as (keyof T)[]);
  if (!keys && names.length !== Object.keys(second).length) return false;
  return names.every((name) => JSON.stringify(first[name]) === JSON.stringify(second[name]));
}

/** For `memo` around the rows of a list: whether a row can stay as it is drawn. */
export const memoIsEquivalent = <Props extends object>(before: Props, after: Props): boolean =>
  isEquivalent(before, after);

const GRADE_COLORS = [
  ['A', '#1bd264'],
  ['B', '#5f4bb1'],
  ['C', '#134bce'],
  ['D', '#ff7164'],
  ['E', '#17bcff'],
  ['F', '#61a7ab'],
] as const;

export const gradeColor = (grade?: Maybe<string>) =>
  GRADE_COLORS.find(([letter]) => asText(grade).includes(letter))?.[1];

/** The kind of a grade sheet. Other programs may store it without its key, and not at all for the scores of a month. */
export function gradeSheetKind(stored: Maybe<GradeSheetKind>): GradeSheetKind {
  if (stored?.key) return stored;
  const name = textIn('en', stored);
  if (!name) return GRADE_SHEET_TYPES[0];
  return GRADE_SHEET_TYPES.find((kind) => name === kind.enName || name === kind.name) ?? { ...stored, key: name };
}

/** By the key of `REQUEST_STATUS`. */
const PERMISSION_COLORS: Readonly<Record<number, string>> = { 1: '#f4820d', 2: '#49d296', 3: '#f26374' };

export const permissionColor = (status?: Maybe<number>): string | undefined => PERMISSION_COLORS[status ?? 0];

export const getRandomColor = (): string =>
  `#${Math.floor(Math.random() * 0x1000000)
    .toString(16)
    .toUpperCase()
    .padStart(6, '0')}`;

export const isValidNumber = (value: unknown): boolean => value === 0 || (!!value && Number.isFinite(Number(value)));

export const validatePhone = (text: string): boolean => /^\d{9,10}$/.test(text.replace(/\D/g, ''));

/** Whole years until now. */
export const getAge = (birthday: Time): number => dayjs(schoolTime()).diff(toDate(birthday), 'year');
export const ageFromDateOfBirthday = getAge;

export const addMonth = (months: number): Date => dayjs(schoolTime()).add(months, 'month').toDate();

/** A margin above, unless the phone leaves room there anyway. */
export const removeSpecX = (margin: number): number => (hasNotch ? 0 : margin);

export const trainingFeeObj = (fee: Blank<TrainingSchoolFee>): TrainingFeeSummary | null =>
  summaryOf(fee, 'amount', 'fee', 'paymentOption');
