import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { BookSection } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { translator } from '@/foundation/translator';
import { Icon, type MaterialName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

const USUAL = 'local-library';

interface Props {
  item: BookSection;
  isLast: boolean;
  onPress: () => void;
}

/** A section or a genre of the library. */
export const BrowseRow = ({ item, isLast, onPress }: Props) => (
  <Touchable onPress={onPress} style={({ hovered }) => [styles.row, !isLast && styles.line, hovered && styles.hovered]}>
    <View style={styles.badge}>
      {/* The school writes these names with underscores. */}
      <Icon name={['MaterialIcons', String(item.icon ?? USUAL).replaceAll('_', '-') as MaterialName]} usual={USUAL} />
    </View>
    <Text kind="strong" numberOfLines={1} style={styles.name}>
      {textIn(translator.locale, item)}
    </Text>
    <Icon name="chevron-right" color={THEME.SUB_TEXT} />
  </Touchable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 60 },
  line: { borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  hovered: { backgroundColor: THEME.BACKGROUND_PRIMARY },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: THEME.BACKGROUND_PLACEHOLDER,
  },
  name: { flex: 1 },
});
