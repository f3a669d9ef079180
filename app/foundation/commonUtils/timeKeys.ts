import { dayjs, inPhnomPenh, readDay, toDate, type Time } from '../dates';
import type { DateKey } from '../records/common';
import { schoolTime } from '../schoolTime';
import { toNumber } from './lists';

const digits = (time: Time | null | undefined, pattern: string): number => Number(dayjs(toDate(time)).format(pattern));

/**
 * 20260131143005, by the clock of the school. With that of a device abroad, new entries would stand behind older ones, on
 * a page that nobody reads.
 */
export const pageKey = (time?: Time | null): DateKey => Number(inPhnomPenh(time).format('YYYYMMDDHHmmss'));

/** The day at school: 20260131. A day that somebody has picked gets its key by `toDateKey`. */
export const schoolDayKey = (time?: Time | null): DateKey => Math.floor(pageKey(time) / 1e6);

/** 18 digits down to the millisecond. Numbers are not that exact: the last two digits may differ from the clock's. */
export const pageKeyMS = (time?: Time | null): DateKey => digits(time, 'YYYYMMDDHHmmssSSS[0]');

/** 20260131, by the calendar of the device */
export const toDateKey = (time?: Time | null): DateKey => digits(time, 'YYYYMMDD');

/** 202601 */
export const toMonthKey = (time?: Time | null): DateKey => digits(time, 'YYYYMM');

/** 1 to 12 */
export const toMonthIndex = (time?: Time | null): number => digits(time, 'M');

/** 202601311430 */
export const getDateTimeHM = (time?: Time | null): DateKey => toNumber(digits(time, 'YYYYMMDDHHmm'));

/** "January" as 202601, in the current year */
export function convertMonthNameToKey(month: string): DateKey {
  const year = schoolTime().getFullYear();
  const name = month.trim().toLowerCase();
  const months = Array.from({ length: 12 }, (_, index) => new Date(year, index));
  const found = months.find((first) => dayjs(first).format('MMMM').toLowerCase() === name);
  return found ? toMonthKey(found) : NaN;
}

/** Local midnight of a day in milliseconds. A date counts as it is. */
export const dateKeyToDate = (key: DateKey | string | Date): number =>
  (key instanceof Date ? key : readDay(key)).getTime();

export const fromDateKeyToDate = (key: DateKey | string): Date => readDay(key);

/** "2026-01-31" */
export const toDateFromCalendar = (text: string): Date => readDay(text);

/** Every day from the first to the last, both included. */
export function getDatesKeyBetweenDates(from: Time, to: Time): readonly DateKey[] {
  const last = toDate(to);
  const keys = new Set<DateKey>();
  for (let day = dayjs(toDate(from)); day.valueOf() < last.getTime(); day = day.add(1, 'day')) {
    keys.add(toDateKey(day.toDate()));
  }
  return [...keys.add(toDateKey(last))];
}
