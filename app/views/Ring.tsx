import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { HalfArc } from './HalfArc';

interface Props {
  /** The part that is filled, from 0 to 1. */
  part: number;
  /** The diameter. */
  size: number;
  thickness?: number;
  /** From top to bottom. */
  colors: readonly [string, string, ...string[]];
  /** Shown in the middle. */
  children: ReactNode;
}

/** A circle that fills clockwise from the top. */
export function Ring({ part, size, thickness = 5, colors, children }: Props) {
  const circle = { width: size, height: size, borderRadius: size / 2 };
  const inside = size - 2 * thickness;
  const filled = <LinearGradient colors={colors} style={circle} />;
  return (
    <View style={[circle, styles.middle, { backgroundColor: THEME.BORDER_COLOR }]}>
      <HalfArc part={2 * part} size={size} turn={90}>
        {filled}
      </HalfArc>
      <HalfArc part={2 * part - 1} size={size} turn={270}>
        {filled}
      </HalfArc>
      <View style={[styles.middle, styles.inside, { width: inside, height: inside, borderRadius: inside / 2 }]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  inside: { backgroundColor: THEME.WHITE },
});
