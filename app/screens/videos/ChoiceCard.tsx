/*
 * Draws one card with a pressable row for each item, and hands the pressed item back to the
 * caller. It holds no state and does no navigation. The component is generic, so the callback
 * receives the caller's own item type and not just a key and a name.
 */
import { StyleSheet, View } from 'react-native';
import type { Keyed } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Choice extends Keyed {
  readonly name?: string;
}

/** A list of grades or lessons to choose from. */
export const ChoiceCard = <Item extends Choice>({
  items,
  onChoose,
}: {
  items: readonly Item[];
  onChoose: (item: Item) => void;
}) => (
  <View style={styles.card}>
    {items.map((item, index) => (
      <Touchable key={item.key} onPress={() => onChoose(item)} style={[styles.row, index > 0 && styles.line]}>
        <Icon name={['Ionicons', 'school']} color={ACCENT} />
        <Text kind="strong" numberOfLines={2} style={styles.name}>
          {item.name}
        </Text>
        <Icon name="chevron-right" color={THEME.SUB_TEXT} />
      </Touchable>
    ))}
  </View>
);

/**
 * The line is a top border that the first row leaves out, so three rows have two lines between
 * them and none at the card's edge.
 */
const styles = StyleSheet.create({
  card: { ...SURFACES.card, paddingHorizontal: THEME.BODY_HORIZONTAL },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 60, paddingVertical: 8 },
  line: { borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  name: { flex: 1 },
});
