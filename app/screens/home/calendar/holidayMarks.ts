import { dayjs, readDay } from '@/foundation/dates';
import type { PublicHoliday } from '@/foundation/records';
import { ACCENT } from '@/ui/accent';
import type { DayMark, DayMarks } from '@/ui/calendar/MonthGrid';

/** A holiday of an earlier year stands on the same days of this one. As dates: 29 February is not there each year. */
function daysOf({ from_date_key, to_date_key }: PublicHoliday, thisYear: number): readonly string[] {
  const [from, to] = [dayjs(readDay(from_date_key)), dayjs(readDay(to_date_key))];
  const shift = Math.max(0, thisYear - from.year());
  const first = from.add(shift, 'year');
  const count = to.add(shift, 'year').diff(first, 'day') + 1;
  return Array.from({ length: count > 0 ? count : 0 }, (_, index) => first.add(index, 'day').format('YYYY-MM-DD'));
}

/** The days of all holidays. One that two of them share belongs to the later one. */
export const holidayMarks = (holidays: readonly PublicHoliday[], thisYear = new Date().getFullYear()): DayMarks =>
  new Map(
    holidays.flatMap((holiday) => {
      const days = daysOf(holiday, thisYear);
      return days.map((day, index): [string, DayMark] => [
        day,
        { color: ACCENT, textColor: '#FFF', startingDay: index === 0, endingDay: index === days.length - 1 },
      ]);
    }),
  );

/** Those that begin in this month of whatever year. */
export const holidaysOf = (holidays: readonly PublicHoliday[], month: Date) =>
  holidays.filter(({ from_date_key }) => readDay(from_date_key).getMonth() === month.getMonth());
