export interface DateFieldProps {
  date: Date;
  /** The last day that is offered. A browser still takes a later one that is typed. */
  last?: Date;
  /** Its name for screen readers. */
  label: string;
  /** Gets the chosen day, or nothing when the picker was closed without one. */
  onChange: (date?: Date) => void;
}
