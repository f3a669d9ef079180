import dayjs from 'dayjs';
import type { DateFieldProps } from './types';

export type * from './types';

export const isWindow = false;

export const DateField = ({ date, label, onChange }: DateFieldProps) => (
  <input
    type="date"
    aria-label={label}
    autoFocus
    // With `value` in its place, a year that is half typed would be taken away.
    defaultValue={dayjs(date).format('YYYY-MM-DD')}
    onChange={({ target }) => target.value && onChange(dayjs(target.value).toDate())}
    style={{ font: 'inherit', fontSize: 18, padding: 14, border: '1px solid #dddddd', borderRadius: 12 }}
  />
);
