import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toCalendar } from '@/foundation/formatUtils';
import type { Announcement } from '@/foundation/records';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  data: readonly Announcement[];
  onPress: (item: Announcement) => void;
  /** Fills the square beside an item's name. */
  picture: (item: Announcement) => ReactNode;
  onMore?: () => void;
}

/** Rows of news, written or filmed, and the way to the older ones. */
export const NewsRows = ({ data, onPress, picture, onMore }: Props) => (
  <View>
    {data.map((item) => (
      <Touchable key={item.key} onPress={() => onPress(item)} style={styles.item}>
        <View style={styles.row}>
          <Text kind="strong" numberOfLines={3} style={styles.name}>
            {item.name}
          </Text>
          <View aria-hidden style={styles.square}>
            {picture(item)}
            <LinearGradient colors={['transparent', 'rgba(0,0,0,0.3)']} style={styles.shade} />
          </View>
        </View>
        <Text kind="note" language="en" style={styles.date}>
          {toCalendar(item.created_at)}
        </Text>
      </Touchable>
    ))}
    {onMore && (
      <Touchable onPress={onMore} style={styles.more}>
        <Text kind="strong" color={ACCENT}>
          {strings(SCHOOL.more_news)}
        </Text>
        <Icon name="chevron-right" size={18} color={ACCENT} />
      </Touchable>
    )}
  </View>
);

const styles = StyleSheet.create({
  item: { paddingVertical: 14, gap: 8, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: { flexDirection: 'row', gap: 16 },
  name: { flex: 1 },
  square: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: THEME.CARD_RADIUS,
    overflow: 'hidden',
    boxShadow: '0 2px 8px rgba(32,33,54,.1)',
  },
  shade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  date: { fontSize: THEME.FONT_S },
  more: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 4, minHeight: 52, marginTop: 8 },
});
