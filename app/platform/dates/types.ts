import type { TextStyle } from 'react-native';

export interface DateFieldProps {
  date: Date;
  /** The last day that is offered. A browser still takes a later one that is typed. */
  last?: Date;
  /** Its name for screen readers. */
  label: string;
  /** The letters of a day that is typed, as in a browser. */
  letters?: Pick<TextStyle, 'color' | 'fontFamily' | 'fontSize'>;
  /** Gets the chosen day, or nothing when the picker was closed without one. */
  onChange: (date?: Date) => void;
}
