import type { DateFieldProps } from './types';

export type * from './types';

export const isWindow = false;

/** The field as it was last drawn, in which a test chooses a day. */
export const dateField: { current?: DateFieldProps } = {};

export function DateField(props: DateFieldProps) {
  dateField.current = props;
  return null;
}
