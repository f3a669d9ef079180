import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

/** The time or place of an event. */
export const EventLine = ({ icon, children }: { icon: FeatherName; children: Maybe<string> }) => (
  <View style={styles.line}>
    <Icon name={icon} size={18} color={THEME.SUB_TEXT} />
    <Text kind="note" style={styles.words}>
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
});
