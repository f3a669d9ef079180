import type { DateKey } from '../records/common';
import { toNumber } from './lists';
import { dateKeyToDate } from './timeKeys';

/** The id of the next student who registers online. */
export const generate_trx_id = (options: { readonly serial_number?: number }): string =>
  `S${toNumber(options.serial_number) + 1}`;

/** Two registrations of one person for a test have the same key: first name, last name, day of birth, gender. */
export const createUniqueKey = (
  firstName: string,
  lastName: string,
  birthday: DateKey | string | Date,
  gender: string,
): string => `${firstName}${lastName}${dateKeyToDate(birthday)}${gender}`.toLowerCase();

/** The part of the day in which an attendance falls. Hours are numbers such as 17.3 for 17:30. */
export function getTimePolicy(hour: number): { readonly fromHour: number; readonly toHour: number } {
  if (hour > 1 && hour <= 12) return { fromHour: 0, toHour: 12 };
  if (hour > 12 && hour <= 17.3) return { fromHour: 12, toHour: 17 };
  return { fromHour: 17, toHour: 24 };
}
