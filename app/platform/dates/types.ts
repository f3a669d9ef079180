export interface DateFieldProps {
  date: Date;
  /** What screen readers call it. */
  label: string;
  /** The day that is chosen now, or nothing when the choice was dismissed. */
  onChange: (date?: Date) => void;
}
