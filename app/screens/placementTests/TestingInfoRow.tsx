import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

interface Props {
  icon: FeatherName;
  label: string;
  value: Maybe<string>;
  /** This part of the test was handed in. */
  isFinished?: boolean;
}

export const TestingInfoRow = ({ icon, label, value, isFinished = false }: Props) => (
  <View style={[styles.row, isFinished && styles.finished]}>
    <Icon name={isFinished ? 'check' : icon} size={20} color={isFinished ? THEME.TEXT : ACCENT} />
    <Text kind="note">{label}</Text>
    <Text kind="strong" style={styles.value}>
      {value}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  finished: { backgroundColor: THEME.BACKGROUND_VALID },
  value: { flex: 1, textAlign: 'right' },
});
