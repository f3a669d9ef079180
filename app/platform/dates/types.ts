export interface DateFieldProps {
  date: Date;
  /** Its name for screen readers. */
  label: string;
  /** Gets the chosen day, or nothing when the picker was closed without one. */
  onChange: (date?: Date) => void;
}
