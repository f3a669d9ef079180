import dayjs from 'dayjs';
import { type CSSProperties, useEffect, useRef } from 'react';
import type { DateFieldProps } from './types';

export type * from './types';

export const isWindow = false;

export function DateField({ date, last, label, letters, onChange }: DateFieldProps) {
  const field = useRef<HTMLInputElement>(null);
  // Not at once: the window around it first remembers which element gets the focus back.
  useEffect(() => {
    const turn = setTimeout(() => field.current?.focus());
    return () => clearTimeout(turn);
  }, []);
  return (
    <input
      ref={field}
      type="date"
      aria-label={label}
      // With `value` in its place, a year that is half typed would be taken away.
      defaultValue={dayjs(date).format('YYYY-MM-DD')}
      max={last && dayjs(last).format('YYYY-MM-DD')}
      onChange={({ target }) => target.value && onChange(dayjs(target.value).toDate())}
      style={{ ...bare, ...(letters as CSSProperties) }}
    />
  );
}

// The app draws a frame around the field, as around all others.
const bare: CSSProperties = {
  flex: 1,
  minWidth: 0,
  minHeight: 46,
  padding: '0 10px 0 0',
  border: 'none',
  outline: 'none',
  background: 'none',
};
