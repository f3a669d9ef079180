import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

interface Props {
  icon: FeatherName;
  text: string;
  onPress?: () => unknown;
}

/** A phone number, an address or another contact of a campus. */
export const ContactLine = ({ icon, text, onPress }: Props) => (
  <Card role={onPress && 'link'} onPress={onPress} style={styles.line}>
    <Icon name={icon} size={20} color={onPress ? ACCENT : THEME.SUB_TEXT} />
    <Text style={styles.text}>{text}</Text>
  </Card>
);

const styles = StyleSheet.create({
  // The icon stands beside the first line of a long address.
  line: { alignItems: 'flex-start', minHeight: 52 },
  text: { flex: 1 },
});
