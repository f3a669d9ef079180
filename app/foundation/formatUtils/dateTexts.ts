import { formatDate, inPhnomPenh, schoolDay, type Time } from '../dates';

type DateText = (time?: Time | null) => string;

const text =
  (pattern: string): DateText =>
  (time) =>
    formatDate(time, pattern);

/** 05/03/2024 */
export const toMidDate = text('DD/MM/YYYY');
/** March */
export const toMonth = text('MMMM');
/** March 5th 2024 */
export const toMidDate_NEW = text('MMMM Do YYYY');
/** Tuesday, 5 March 2024 2:07 pm */
export const toMidDateTime = text('dddd, D MMMM YYYY h:mm a');
/** 05,March 2024 2:07 pm */
export const toMidDateTimeShort = text('DD,MMMM YYYY h:mm a');
/** Tuesday, 5 March 2024 */
export const toMidDate_noTime = text('dddd, D MMMM YYYY');
/** 14:07 pm */
export const toHour = text('HH:mm a');
/** 14:07 PM */
export const toHourV2 = text('H:mm A');
/** Mar 5th */
export const toMonthDay = text('MMM Do');
/** Tuesday */
export const toDay = text('dddd');
/** 5 */
export const toDay_NUMBER = text('D');
/** 2024 */
export const toYear = text('YYYY');
/** Tue, 2PM */
export const toDayTime = text('ddd, hA');
/** March 5, 2024: the day at school, on which a work is due wherever its student is */
export const toDueDateTime: DateText = (time) => formatDate(schoolDay(time), 'LL');
/** 2024-03-05 */
export const sqlDate = text('YYYY-MM-DD');
/** tuesday */
export const getDayName: DateText = (time) => toDay(time).toLowerCase();
/** The weekday at school now, wherever the device is: tuesday */
export const schoolDayName = (): string => inPhnomPenh().format('dddd').toLowerCase();

/** 5 មីនា 2024 */
export const toDueDateKhTime: DateText = (time) => formatDate(time, 'LL', 'km');
/** 05-មីនា-2024 */
export const toDateKh_V: DateText = (time) => formatDate(time, 'DD-MMMM-YYYY', 'km');

/** The months as they are written beside a day. Two differ from those of whole dates. */
const KHMER_MONTHS: Readonly<Record<string, string>> = {
  january: 'មករា',
  february: 'កុម្ភៈ',
  march: 'មិនា',
  april: 'មេសា',
  may: 'ឧសភា',
  june: ' មិថុនា',
  july: 'កក្កដា',
  august: 'សីហា',
  september: 'កញ្ញា',
  october: 'តុលា',
  november: 'វិច្ឆិកា',
  december: 'ធ្នូ',
};

/** The Khmer name of an English month. */
export const getKhmerMonth = (name: string): string => KHMER_MONTHS[name.toLowerCase()] ?? '';

/** "5 March" or "ថ្ងៃទី 5 មិនា" */
export const dayAndMonth = (time: Time | null | undefined, kh: boolean): string =>
  kh ? `ថ្ងៃទី ${toDay_NUMBER(time)} ${getKhmerMonth(toMonth(time))}` : `${toDay_NUMBER(time)} ${toMonth(time)}`;
