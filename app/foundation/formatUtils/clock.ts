import { timestampToDate } from '../commonUtils';
import { dayjs, formatDate, inPhnomPenh, toDate as dateOf, type Time } from '../dates';
import type { DateKey } from '../records/common';

export { getDateTimeHM as getHourMinute, toDateFromCalendar as toDateCalendar } from '../commonUtils';

const MINUTE = 60_000;

/** 202403051407 as 02:07 */
export const getExpiredInHourMinute = (key: DateKey): string => formatDate(String(key), 'hh:mm');

/** The hour at school as a number: 8.05 for 08:05, 17.3 for 17:30. */
export const toHourMM = (time?: Time | null): number => Number(inPhnomPenh(time).format('H.mm'));

/** When the check-in that a lecturer opens will close: after half an hour, unless minutes are set. */
export const getExpiredAttendance = (time?: Time | null, minutes?: number | null): Date =>
  new Date(dateOf(time).getTime() + (minutes || 30) * MINUTE);

/** The time after so many minutes, but at most `end`. */
export const getExpiredFromDurationAndDate = (start: Time, minutes: number, end: Time): Date =>
  new Date(Math.min(dateOf(start).getTime() + minutes * MINUTE, dateOf(end).getTime()));

/** The minutes since midnight of "07:30 AM". Hours above 12 count as they are. */
function minutesOfDay(text: string): number {
  const [, hour, minute, half] = /^\s*(\d{1,2}):(\d{2})\s*([AP]M)?/i.exec(text) ?? [];
  const afternoon = half?.toUpperCase() === 'PM';
  const hours = half && Number(hour) === 12 ? 0 : Number(hour);
  return (afternoon && hours < 12 ? hours + 12 : hours) * 60 + Number(minute);
}

/** The times of the day from which and until which an exam can be taken. */
export function fromDateToDateCustomHours(
  day: Time | null | undefined,
  fromText: string,
  toText: string,
): { readonly formDate: Date; readonly toDate: Date } {
  const midnight = dayjs(timestampToDate(day)).startOf('day');
  const at = (text: string) => midnight.add(minutesOfDay(text), 'minute').toDate();
  return { formDate: at(fromText), toDate: at(toText) };
}

/** The minutes from one time of day to another. */
export const getExamDuration = (fromText: string, toText: string): number =>
  minutesOfDay(toText) - minutesOfDay(fromText);
