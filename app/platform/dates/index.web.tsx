import dayjs from 'dayjs';
import type { DateFieldProps } from './types';

export type * from './types';

export const isWindow = false;

export const DateField = ({ date, label, onChange }: DateFieldProps) => (
  <input
    type="date"
    aria-label={label}
    autoFocus
    // A value from outside would take away the year that is still being typed.
    defaultValue={dayjs(date).format('YYYY-MM-DD')}
    onChange={({ target }) => target.value && onChange(dayjs(target.value).toDate())}
    style={{ font: 'inherit', fontSize: 18, padding: 14, border: '1px solid #dddddd', borderRadius: 12 }}
  />
);
