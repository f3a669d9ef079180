import type { ReactNode } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { translator } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from './accent';
import { Battambang, fontMedium } from './fonts';
import { lettersOf } from './letters';
import { faceOf } from './Text';

interface Props {
  focused: boolean;
  wrong?: boolean;
  disabled?: boolean;
  children: ReactNode;
}

/** The frame of every field in which people type. */
export const FieldFrame = ({ focused, wrong, disabled, children }: Props) => (
  <View style={[styles.box, focused && styles.focused, wrong && styles.wrong, disabled && styles.disabled]}>
    {children}
  </View>
);

/** The letters of what is typed. */
export const typedLetters = (value: string): TextStyle => ({
  color: THEME.TEXT,
  fontSize: THEME.FONT,
  ...faceOf(lettersOf(translator.locale, value) === 'khmer' ? Battambang : fontMedium, Battambang),
});

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    paddingLeft: 14,
    paddingRight: 4,
    borderWidth: 1.5,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  focused: { borderColor: ACCENT, boxShadow: `0 0 0 3px ${ACCENT_TINT}` },
  wrong: { borderColor: THEME.RED },
  disabled: { backgroundColor: THEME.BACKGROUND_INPUT },
});
