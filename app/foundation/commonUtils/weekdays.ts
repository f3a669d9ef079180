import type { Weekday } from '../records/classes';
import { fieldOf, orderByAsc, orderByDesc, type FieldPath } from './lists';

export const WEEKDAYS: readonly Weekday[] = [
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
  'sunday',
];

/** -1 for anything but a weekday in lower case, which then comes before Monday. */
const rank = (day: unknown): number => WEEKDAYS.findIndex((weekday) => weekday === day);

/** Sorts the given list itself, not a copy. */
export const sortArrayDay = <Day extends string>(days: Day[]): Day[] =>
  days.sort((a, b) => rank(a.trim()) - rank(b.trim()));

export const sortDay = <T extends object>(a: T, b: T, field: FieldPath<T>): number =>
  rank(fieldOf(a, field)) - rank(fieldOf(b, field));

/** Groups of `groupByData` by their first hour, latest first, and those of the same hour from Monday to Sunday. */
export function sortSchedule<Day extends { readonly date: unknown; readonly data: readonly object[] }>(
  days: readonly Day[],
  dayField: FieldPath<Day>,
  orderField: FieldPath<Day['data'][number]>,
): { date: Day['date']; data: Day['data'][number][] }[] {
  const byWeekday = [...days].sort((a, b) => sortDay(a, b, dayField));
  const groups = byWeekday.map(({ date, data }) => ({ date, data: orderByAsc<Day['data'][number]>(data, orderField) }));
  return orderByDesc(groups, `data.0.${orderField}`);
}
