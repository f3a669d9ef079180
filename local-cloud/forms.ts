import { inPhnomPenh } from '../app/foundation/dates';
import { documentRef, geoPoint } from '../app/platform/cloud/values';

export const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

/** A time relative to the day on which the school is made. */
interface Moment {
  readonly day?: number;
  readonly at?: string;
  readonly now?: true;
  /** Minutes */
  readonly plus?: number;
}

/** Provides the values that depend on the day and on the school's address. */
export interface Layout {
  readonly now: Date;
  addressOf(file: string): string;
  mailOf(id: string): string;
}

type Forms = Readonly<Record<string, (value: never, layout: Layout) => unknown>>;

function momentOf({ day = 0, at = '00:00', now: isNow, plus = 0 }: Moment, { now }: Layout): Date {
  const [hours = 0, minutes = 0] = at.split(':').map(Number);
  const moment = isNow
    ? new Date(now)
    : new Date(now.getFullYear(), now.getMonth(), now.getDate() + day, hours, minutes);
  moment.setMinutes(moment.getMinutes() + plus);
  return moment;
}

/** The time as a number with so many digits: year, month, day, hour and so on. */
export function digitsOf(moment: Date, count: number): number {
  const two = (part: number) => String(part).padStart(2, '0');
  const day = [moment.getMonth() + 1, moment.getDate(), moment.getHours(), moment.getMinutes(), moment.getSeconds()];
  const milliseconds = `${String(moment.getMilliseconds()).padStart(3, '0')}0`;
  return Number(`${moment.getFullYear()}${day.map(two).join('')}${milliseconds}`.slice(0, count));
}

/**
 * In the sample data, a record with a single field that starts with `$` is replaced by a value that depends on the day.
 */
const forms: Forms = {
  $time: (moment: Moment, layout) => momentOf(moment, layout),
  $key: ({ digits, ...moment }: Moment & { digits: number }, layout) => digitsOf(momentOf(moment, layout), digits),
  $ref: (path: string) => documentRef(path),
  $geo: ([latitude, longitude]: [number, number]) => geoPoint(latitude, longitude),
  $file: (name: string, { addressOf }) => addressOf(name),
  $mail: (id: string, { mailOf }) => mailOf(id),
  $weekday: (days: readonly number[], { now }) => {
    // Abroad it may be another day than at the school. Classes go by the school's, exams by that of the device.
    const todays = [now.getDay(), inPhnomPenh(now).day()];
    const meets = todays.flatMap((today) => days.map((day) => (today + day) % 7));
    return Object.fromEntries(WEEKDAYS.map((name, index) => [name, meets.includes(index)]));
  },
};

export function resolve(value: unknown, layout: Layout): unknown {
  if (Array.isArray(value)) return value.map((item) => resolve(item, layout));
  if (typeof value !== 'object' || value === null) return value;
  const [[name = '', content] = [], ...more] = Object.entries(value);
  const form = more.length ? undefined : forms[name];
  if (form) return form(content as never, layout);
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, resolve(item, layout)]));
}
