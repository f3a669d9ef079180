import { dayjs, formatDate, toDate, type Time } from '../dates';
import { schoolTime } from '../schoolTime';

/** The time without its milliseconds. Without a time, now. */
export function timestampToDate(timestamp?: Time | null): Date {
  const date = toDate(timestamp);
  return timestamp === null || timestamp === undefined ? date : new Date(Math.floor(date.getTime() / 1000) * 1000);
}

export const timestampToDateOrDate = (time?: Time | null): Date => toDate(time);

export const displayDate = (time?: Time | null): string => (time ? formatDate(time, 'DD/MM/YYYY') : '');

/** 2:07 PM */
export const expiredDate = (timestamp?: Time | null): string => formatDate(timestamp, 'h:mm A');

/** "Today at 2:07 PM", "Last Tuesday at 2:07 PM", "03/05/2024" */
export function calendarDate(timestamp?: Time | null): string {
  const date = dayjs(toDate(timestamp));
  return date.isValid() ? date.calendar(schoolTime()) : '';
}

/** "5 minutes ago", "Yesterday at 3:04 PM", "Jan 31 at 3:04 PM". In Khmer only the fixed words change. */
export function fromNow(timestamp?: Time | null, kh = false): string {
  const date = dayjs(toDate(timestamp));
  if (!date.isValid()) return '';
  const at = kh ? 'នៅ' : 'at';
  const days = date.startOf('day').diff(dayjs(schoolTime()).startOf('day'), 'day');
  if (days === 0) return date.from(schoolTime());
  const day = () => {
    if (days === 1) return kh ? 'ថ្ងៃស្អែក' : 'Tomorrow';
    if (days === -1) return kh ? 'ម្សិលមិញ' : 'Yesterday';
    return date.format(days > 1 && days < 7 ? 'dddd' : 'MMM DD');
  };
  return `${day()} ${at} ${date.format('h:mm A')}`;
}

/** Seconds with their fraction, negative when `to` is earlier. */
export const TimeLeft = (from?: Time | null, to?: Time | null): number =>
  (toDate(to).getTime() - toDate(from).getTime()) / 1000;

export const timeLeftSecond = (from?: Time | null, to?: Time | null): number => Math.trunc(TimeLeft(from, to));

/** Changes the given date itself, and returns a copy of it. */
export function timeStampAdd30min(date: Date): Date {
  date.setTime(date.getTime() + 30 * 60_000);
  return new Date(date);
}
