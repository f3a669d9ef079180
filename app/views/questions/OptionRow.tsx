import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { ACCENT, HOVERED } from '@/ui/accent';
import { Icon, type IconName } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { Verdict } from './Verdict';

interface Props {
  /** The icons in front of the option when it is picked and not picked. */
  marks: readonly [picked: IconName, free: IconName];
  role: 'radio' | 'checkbox';
  isPicked: boolean;
  /** Marks the right option, for people who look at the answers. */
  isRight?: boolean;
  disabled?: boolean;
  /** A name for screen readers, if the option has no text. */
  label?: string;
  onPress: () => unknown;
  /** A picture in place of a text. It is a button itself, so it stands beside that of the option. */
  picture?: ReactNode;
  children?: ReactNode;
}

/** One of the options below a question. */
export function OptionRow({ marks, role, isPicked, isRight, disabled, label, onPress, picture, children }: Props) {
  const option = (
    <Touchable
      role={role}
      aria-checked={isPicked}
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={({ hovered }) => [
        styles.option,
        picture ? styles.behind : null,
        isPicked && styles.picked,
        hovered && HOVERED,
      ]}
    >
      <Icon name={marks[isPicked ? 0 : 1]} color={isPicked ? ACCENT : THEME.SUB_TITLE} />
      <View style={styles.content}>{children}</View>
      {isRight && <Verdict isRight />}
    </Touchable>
  );
  if (!picture) return option;
  return (
    <View>
      {option}
      <View style={styles.picture}>{picture}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderColor: THEME.WHITE,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  picked: { borderColor: ACCENT },
  content: { flex: 1 },
  behind: StyleSheet.absoluteFill,
  // Beside the mark.
  picture: {
    alignItems: 'flex-start',
    paddingVertical: 8,
    paddingLeft: 48,
    paddingRight: 48,
    pointerEvents: 'box-none',
  },
});
