import { dayjs, readDay } from '@/foundation/dates';
import type { PublicHoliday } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import { ACCENT } from '@/ui/accent';
import type { DayMark, DayMarks } from '@/ui/calendar/MonthGrid';

/**
 * The days of a holiday in this year, even if the school has stored it for an earlier one. They are computed as dates,
 * since not every year has a 29 February.
 */
function daysOf({ from_date_key, to_date_key }: PublicHoliday, thisYear: number): readonly string[] {
  const [from, to] = [dayjs(readDay(from_date_key)), dayjs(readDay(to_date_key))];
  const shift = Math.max(0, thisYear - from.year());
  const first = from.add(shift, 'year');
  const count = to.add(shift, 'year').diff(first, 'day') + 1;
  return Array.from({ length: count > 0 ? count : 0 }, (_, index) => first.add(index, 'day').format('YYYY-MM-DD'));
}

/** The days of all holidays. If two share a day, the later one gets it. */
export const holidayMarks = (holidays: readonly PublicHoliday[], thisYear = schoolTime().getFullYear()): DayMarks =>
  new Map(
    holidays.flatMap((holiday) => {
      const days = daysOf(holiday, thisYear);
      return days.map((day, index): [string, DayMark] => [
        day,
        { color: ACCENT, textColor: '#FFF', startingDay: index === 0, endingDay: index === days.length - 1 },
      ]);
    }),
  );

/** The holidays that begin in this month, of any year. */
export const holidaysOf = (holidays: readonly PublicHoliday[], month: Date) =>
  holidays.filter(({ from_date_key }) => readDay(from_date_key).getMonth() === month.getMonth());
