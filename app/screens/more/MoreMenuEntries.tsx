/*
 * Provides the entries from which the More menu is built: a plain row, two kinds of filled button
 * and a square tile. They share the same entry props, white FontAwesome icons and a background
 * that darkens under the pointer. They hold no state and only pass a press on to onPress.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';
import { isTablet } from '@/platform/device';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable, type TouchState } from '@/ui/Touchable';

interface Entry {
  /** The name of an icon of FontAwesome. */
  icon: Extract<IconName, readonly ['FontAwesome', unknown]>[1];
  title: string;
  /**
   * The result is ignored, so an async handler fits as well.
   */
  onPress: () => unknown;
}

/**
 * The box has a fixed width because the icons differ in theirs; without it the titles of
 * neighbouring rows would not line up.
 */
const Glyph = ({ name, size = 20 }: { name: Entry['icon']; size?: number }) => (
  <View style={styles.glyph}>
    <Icon name={['FontAwesome', name]} size={size} color={THEME.WHITE} />
  </View>
);

const Chevron = () => <Icon name="chevron-right" size={20} color={THEME.WHITE_AL} />;

/**
 * The hovered style comes last so that its darker background replaces the normal one.
 */
const translucent = ({ hovered }: TouchState) => [styles.translucent, hovered && styles.hovered];

/**
 * Has no background of its own until it is hovered, only a line below it. It is the one entry here
 * that can be disabled.
 */
export const MoreMenuRow = ({ icon, title, onPress, disabled }: Entry & { disabled?: boolean }) => (
  <Touchable
    onPress={onPress}
    disabled={disabled}
    style={({ hovered }) => [styles.line, styles.row, hovered && styles.hovered]}
  >
    <Glyph name={icon} />
    <Text kind="strong" color={THEME.WHITE} style={styles.title}>
      {title}
    </Text>
    <Chevron />
  </Touchable>
);

/**
 * Icon and title are centred together. The title may shrink but not grow, so a long one wraps
 * inside the button and a short one stays beside its icon.
 */
export const MoreMenuButton = ({ icon, title, onPress }: Entry) => (
  <Touchable onPress={onPress} style={(state) => [translucent(state), styles.line, styles.button]}>
    <Glyph name={icon} />
    <Text kind="strong" color={THEME.WHITE} style={styles.shrink}>
      {title}
    </Text>
  </Touchable>
);

/**
 * Here the title takes all the free width, which pushes the chevron to the right edge.
 */
export const MoreMenuChevronButton = ({ icon, title, onPress }: Entry) => (
  <Touchable onPress={onPress} style={(state) => [translucent(state), styles.line]}>
    <Glyph name={icon} />
    <Text kind="strong" color={THEME.WHITE} style={styles.title}>
      {title}
    </Text>
    <Chevron />
  </Touchable>
);

/** An entry with its icon above the title. */
export const MoreMenuTile = ({ icon, title, onPress, style }: Entry & { style?: StyleProp<ViewStyle> }) => (
  <Touchable onPress={onPress} style={(state) => [translucent(state), styles.tile, style]}>
    <Icon name={['FontAwesome', icon]} size={isTablet ? 34 : 24} color={THEME.WHITE} />
    <Text caption kind={isTablet ? 'strong' : 'label'} color={THEME.WHITE} numberOfLines={2} style={styles.centred}>
      {title}
    </Text>
  </Touchable>
);

/**
 * In the tile the caller's style is applied after these, so the menu can set the size and shape
 * there.
 */
const styles = StyleSheet.create({
  translucent: { borderRadius: 16, backgroundColor: 'rgba(0,0,0,.13)' },
  hovered: { backgroundColor: 'rgba(0,0,0,.22)' },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 54,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  row: { borderBottomWidth: 1, borderColor: 'rgba(255,255,255,.22)' },
  button: { justifyContent: 'center' },
  glyph: { width: 26, alignItems: 'center' },
  title: { flex: 1 },
  shrink: { flexShrink: 1 },
  tile: { alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 6, paddingHorizontal: 2 },
  centred: { textAlign: 'center' },
});
