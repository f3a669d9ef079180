import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { column } from '../column';
import { type FeatherName, Icon } from '../Icon';
import { SafeAreaContainer } from '../SafeAreaContainer';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { titleRole } from './titleRole';

interface Props {
  goBack?: () => unknown;
  title?: string;
  language?: Language;
  /** A second button at the right, and its name for screen readers. It needs an `onRight`. */
  rightIcon?: FeatherName;
  rightLabel?: string;
  onRight?: () => unknown;
  noBorder?: boolean;
}

/** For lists and details: a title on white beside a round dark button that goes back. */
export const TitleHeaderBar = ({ goBack, title, language, rightIcon, rightLabel, onRight, noBorder }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={[styles.bar, noBorder && styles.bare]}>
    <View style={styles.row}>
      <RoundButton icon="chevron-left" label={strings('back')} onPress={goBack} />
      <Text
        caption
        kind="heading"
        level={1}
        role={titleRole(title)}
        numberOfLines={1}
        language={language}
        style={[styles.title, !onRight && styles.long]}
      >
        {title}
      </Text>
      {rightIcon && onRight ? (
        <RoundButton icon={rightIcon} label={rightLabel} onPress={onRight} />
      ) : (
        <View style={styles.button} />
      )}
    </View>
  </SafeAreaContainer>
);

const RoundButton = ({ icon, label, onPress }: { icon: FeatherName; label?: string; onPress?: () => unknown }) => (
  <Touchable aria-label={label} onPress={onPress} style={styles.button}>
    {({ hovered }) => (
      <View style={[styles.badge, hovered && styles.hovered]}>
        {icon === 'chevron-left' ? (
          <Icon name={icon} size={THEME.FONT_H4} color={THEME.WHITE} style={styles.chevron} />
        ) : (
          <Icon name={icon} size={THEME.FONT_H7} color={THEME.WHITE} />
        )}
      </View>
    )}
  </Touchable>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  bare: { borderBottomWidth: 0 },
  row: { ...column, flexDirection: 'row', alignItems: 'center', height: 58 },
  button: { width: 58, height: 58, alignItems: 'center', justifyContent: 'center', borderRadius: 29 },
  badge: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: THEME.TEXT,
  },
  hovered: { backgroundColor: THEME.TEXT_NOTE },
  // The icon itself is not quite in the middle.
  chevron: { marginLeft: -2 },
  title: { flex: 1, fontSize: THEME.FONT_H5 },
  // Without a button at the right, a long title uses its place.
  long: { marginRight: -44 },
});
