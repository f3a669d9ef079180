import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { HalfArc } from './HalfArc';

interface Props {
  /** The part that is filled, from 0 to 1. */
  part: number;
  /** The diameter of the circle, of which the upper half shows. */
  size: number;
  thickness?: number;
  colorBack?: string;
  unfilledColor?: string;
  /** Shown in the middle, at the bottom. */
  children: ReactNode;
}

/** Half a circle that fills from the left. */
export function HalfRing({ part, size, thickness = 10, children, ...colours }: Props) {
  const { colorBack = THEME.COMPLETED, unfilledColor = THEME.BORDER_COLOR } = colours;
  const ring = { width: size, height: size, borderRadius: size / 2, borderWidth: thickness };
  return (
    <View style={[styles.window, { width: size, height: size / 2 }]}>
      <View style={[ring, { borderColor: unfilledColor }]} />
      <HalfArc part={part} size={size}>
        <View style={[ring, { borderColor: colorBack }]} />
      </HalfArc>
      <View style={styles.foot}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  foot: { position: 'absolute', bottom: 0, width: '100%' },
});
