import type { DateFieldProps } from './types';

export type * from './types';

export const isWindow = false;

/** The date field that was drawn last. Tests choose a day in it. */
export const dateField: { current?: DateFieldProps } = {};

export function DateField(props: DateFieldProps) {
  dateField.current = props;
  return null;
}
