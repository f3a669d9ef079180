import { toDateKey } from '@/foundation/commonUtils';
import { dayjs } from '@/foundation/dates';
import { MONTH_DATA } from '@/foundation/tables/commonTables';

const indexOf = (month: string) => MONTH_DATA.findIndex(({ name }) => name.toLowerCase() === month.toLowerCase());

/** Finds the check-ins of a month of this year, which comes as an English name in any case or as an index. */
export function checkedInDuring(month: string | number) {
  const first = dayjs()
    .startOf('year')
    .month(typeof month === 'number' ? month : indexOf(month));
  return [
    ['checkInDateKey', '>=', toDateKey(first.toDate())],
    ['checkInDateKey', '<=', toDateKey(first.endOf('month').toDate())],
  ] as const;
}
