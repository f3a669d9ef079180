import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';

interface Props {
  value: string;
  onChange: (phone: string) => void;
  error?: string | boolean;
  isIncomplete?: boolean;
}

/** A field for a Cambodian number without its country code. */
export const PhoneField = ({ error, onChange, ...rest }: Props) => (
  <View style={styles.row}>
    <View style={styles.country}>
      <Picture source={THEME.FLAG} size={26} />
      <Icon name="chevron-down" size={16} color={THEME.SUB_TEXT} />
      <Text color={error ? THEME.COLOR_WRONG : undefined}>+855</Text>
    </View>
    <Input
      kind="phone"
      name={strings('phoneNumber')}
      placeholder="010 123456"
      error={error}
      onChange={(typed) => onChange(typed.replace(/\s/g, ''))}
      {...rest}
      style={styles.field}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14 },
  // As high as the field without the text of an error.
  country: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6, minHeight: 50 },
  field: { flex: 1 },
});
