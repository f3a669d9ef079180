import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { FontGSansSemiBold } from '../fonts';
import { Icon } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { titleRole } from './titleRole';

interface Props {
  onBack?: () => unknown;
  title?: string;
  language?: Language;
  color?: string;
}

/** An arrow and a title, which both go back. For screen readers the title is a heading as well. */
export const BackTitle = ({ onBack, title, language, color = THEME.TEXT }: Props) => (
  <View style={styles.row}>
    <Touchable
      aria-label={strings('back')}
      onPress={onBack}
      style={({ hovered, pressed }) => [
        styles.area,
        { outlineColor: color },
        (hovered || pressed) && { backgroundColor: `${color}1c` },
      ]}
    />
    <View style={[styles.row, styles.above]}>
      <Icon name="chevron-left" size={THEME.FONT_H1} color={color} />
      <Text
        caption
        kind="heading"
        level={1}
        role={titleRole(title)}
        numberOfLines={1}
        language={language}
        english={FontGSansSemiBold}
        color={color}
        style={styles.title}
      >
        {title}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  area: { ...StyleSheet.absoluteFill, borderRadius: THEME.CARD_RADIUS },
  above: { gap: THEME.SPACE, pointerEvents: 'none' },
  // The bars leave 6 points at their edge.
  title: { flex: 1, marginRight: THEME.BODY_HORIZONTAL - 6, fontSize: THEME.FONT_H7 },
});
