import { StyleSheet, TextInput, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { latinDigits } from '@/foundation/typedDigits';
import { ACCENT } from './accent';
import { Text } from './Text';

const LENGTH = 6;

interface Props {
  /** Its name for screen readers. */
  label: string;
  value: string;
  autoFocus?: boolean;
  onChange: (digits: string) => void;
}

/**
 * A field for the code of a text message. It looks like a box for each digit, but is one field, which lies over the
 * boxes.
 */
export const CodeDigitsInput = ({ label, value, autoFocus, onChange }: Props) => (
  <View style={styles.row}>
    {Array.from({ length: LENGTH }, (_, index) => (
      <View key={index} aria-hidden style={[styles.box, index === value.length && styles.next]}>
        <Text kind="heading">{value[index]}</Text>
      </View>
    ))}
    <TextInput
      aria-label={label}
      value={value}
      onChangeText={(typed) => onChange(latinDigits(typed))}
      maxLength={LENGTH}
      inputMode="numeric"
      autoComplete="one-time-code"
      secureTextEntry
      autoFocus={autoFocus}
      contextMenuHidden
      caretHidden
      keyboardAppearance="dark"
      style={styles.field}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, alignSelf: 'flex-start' },
  box: {
    width: 24,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderColor: THEME.BORDER_LIGHT_COLOR,
  },
  next: { borderColor: ACCENT },
  field: { ...StyleSheet.absoluteFill, opacity: 0 },
});
