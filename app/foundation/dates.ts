import dayjs from 'dayjs';
import 'dayjs/locale/km';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import calendar from 'dayjs/plugin/calendar';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';
import { schoolTime } from './schoolTime';

// Names of months and weekdays stay English in both languages of the app, so the library's own language is never
// changed: time keys are read back from formatted texts.
for (const plugin of [advancedFormat, calendar, localizedFormat, relativeTime, utc]) dayjs.extend(plugin);

export { dayjs };

/** A time as records hold it. Copies in JSON hold a text, and some old ones whole seconds. */
export type Time = Date | number | string | { readonly seconds: number };

/** Without a time, now. */
export function toDate(time?: Time | null): Date {
  if (time === null || time === undefined) return schoolTime();
  if (time instanceof Date) return time;
  if (typeof time === 'object') return new Date(time.seconds * 1000);
  return dayjs(time).toDate();
}

/** Gives an empty text for anything that is not a date. */
export function formatDate(time: Time | null | undefined, pattern: string, language: 'en' | 'km' = 'en'): string {
  const date = dayjs(toDate(time));
  return date.isValid() ? date.locale(language).format(pattern) : '';
}

/** Local midnight of a day that is written with year, month and day in this order: 20260131, "2026-01-31". */
export function readDay(day: number | string): Date {
  const [, year, month, date] = /^(\d{4})\D*(\d{1,2})\D*(\d{1,2})/.exec(String(day))?.map(Number) ?? [];
  if (year === undefined || month === undefined) return new Date(NaN);
  const midnight = new Date(year, month - 1, date);
  return midnight.getMonth() === month - 1 ? midnight : new Date(NaN);
}

/** How far the clock of the school is ahead of UTC. Cambodia has no summer time. */
const HOURS_AHEAD = 7;

/** For the digits and names of a time by the clock of the school, wherever the device is. Its moment is another one. */
export const inPhnomPenh = (time?: Time | null) => dayjs.utc(toDate(time)).add(HOURS_AHEAD, 'hour');

/**
 * The day at school as one that can be picked from a calendar: its midnight by the clock of the device. Without a time,
 * today.
 */
export const schoolDay = (time?: Time | null): Date => readDay(inPhnomPenh(time).format('YYYYMMDD'));

/** Reads digits such as 20260131143005 as a time by the clock of the school. */
export const readInPhnomPenh = (digits: string): Date => dayjs.utc(digits).subtract(HOURS_AHEAD, 'hour').toDate();
