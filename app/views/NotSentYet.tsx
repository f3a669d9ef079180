import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

/** Marks something that waits on this device for a connection. */
export const NotSentYet = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.row, style]}>
    <Icon name="clock" size={14} color={THEME.SUB_TEXT} />
    <Text kind="note">{strings('notSentYet')}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
