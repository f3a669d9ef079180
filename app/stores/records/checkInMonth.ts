import { toDateKey } from '@/foundation/commonUtils';
import { dayjs } from '@/foundation/dates';
import { schoolTime } from '@/foundation/schoolTime';
import { MONTH_DATA } from '@/foundation/tables/commonTables';

const indexOf = (month: string) => MONTH_DATA.findIndex(({ name }) => name.toLowerCase() === month.toLowerCase());

/** Selects the check-ins of a month of this year. The month is an English name or an index from 0. */
export function checkedInDuring(month: string | number) {
  const first = dayjs(schoolTime())
    .startOf('year')
    .month(typeof month === 'number' ? month : indexOf(month));
  return [
    ['checkInDateKey', '>=', toDateKey(first.toDate())],
    ['checkInDateKey', '<=', toDateKey(first.endOf('month').toDate())],
  ] as const;
}
