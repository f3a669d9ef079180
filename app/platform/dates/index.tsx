import DateTimePicker from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';
import type { DateFieldProps } from './types';

export type * from './types';

/** On Android the picker is a window of its own, which closes with the choice. */
export const isWindow = Platform.OS === 'android';

export const DateField = ({ date, last, label, onChange }: DateFieldProps) => (
  <DateTimePicker
    accessibilityLabel={label}
    value={date}
    maximumDate={last}
    mode="date"
    display="spinner"
    onChange={({ type }, chosen) => onChange(type === 'set' ? chosen : undefined)}
  />
);
