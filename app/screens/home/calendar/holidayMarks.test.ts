/*
 * Checks how holidays of any year are marked in the calendar as seen from 2027, and which of them
 * a month lists.
 */
import type { PublicHoliday } from '@/foundation/records';
import { holidayMarks, holidaysOf } from './holidayMarks';

/**
 * Without a second argument the holiday starts and ends on the same day.
 */
const holiday = (from_date_key: number, to_date_key = from_date_key): PublicHoliday => ({
  key: `${from_date_key}`,
  from_date_key,
  to_date_key,
});

/**
 * Turns the marks into short lines, such as '2027-04-14 first'; a day in the middle of a holiday
 * has no word after it.
 */
const daysOf = (...holidays: PublicHoliday[]) =>
  Array.from(holidayMarks(holidays, 2027), ([day, { startingDay, endingDay }]) =>
    [day, startingDay && 'first', endingDay && 'last'].filter(Boolean).join(' '),
  );

// Past holidays move to 2027 by their start, and the end moves by as many years: 2025-12-31 to
// 2026-01-01 moves by two and ends in 2028.
test.each([
  ['one day', holiday(20270107), ['2027-01-07 first last']],
  ['last year', holiday(20260414, 20260416), ['2027-04-14 first', '2027-04-15', '2027-04-16 last']],
  ['next year', holiday(20280102), ['2028-01-02 first last']],
  ['over the turn of a past year', holiday(20251231, 20260101), ['2027-12-31 first', '2028-01-01 last']],
  ['a 29 February', holiday(20240229, 20240301), ['2027-02-28 first', '2027-03-01 last']],
  ['an end before its start', holiday(20270110, 20270109), []],
  ['a day that is none', holiday(20270110, 20279999), []],
])('%s', (_case, stored, expected) => {
  expect(daysOf(stored)).toEqual(expected);
});

test('a day of two holidays belongs to the later one; a month lists what begins in it, in any year', () => {
  // 1 June lies within the first holiday and is also the second one. Months count from 0, so 4 is
  // May.
  const holidays = [holiday(20270530, 20270602), holiday(20270601), holiday(20250503)];
  expect(daysOf(...holidays)).toContain('2027-06-01 first last');
  expect(holidaysOf(holidays, new Date(2027, 4)).map(({ key }) => key)).toEqual(['20270530', '20250503']);
});
