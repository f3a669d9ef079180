import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  /** The part that is visible, from 0 to 1. */
  part: number;
  /** The diameter of the circle. */
  size: number;
  /** The start of the arc in degrees. By default it starts at the left and goes over the top. */
  turn?: number;
  /** The whole ring, of which a part is shown. */
  children: ReactNode;
}

/** Keeps the value between 0 and 1. */
const shown = (part: number) => Math.min(1, Math.max(0, part)) || 0;

/** Shows a part of the upper half of a ring, starting at the left. */
export function HalfArc({ part, size, turn = 0, children }: Props) {
  const end = 180 * shown(part);
  const circle = { width: size, height: size };
  const turned = (degrees: number) => ({ transform: [{ rotate: `${degrees}deg` }] });
  return (
    <View style={[circle, styles.over, turned(turn)]}>
      <View style={[styles.window, { height: size / 2 }]}>
        {/* This half is below the visible area at first, and turns into it from the left. */}
        <View style={[circle, turned(end)]}>
          <View style={[styles.window, { marginTop: size / 2, height: size / 2 }]}>
            <View style={[circle, { marginTop: -size / 2 }, turned(-end - turn)]}>{children}</View>
          </View>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  over: { position: 'absolute', top: 0, left: 0 },
  window: { overflow: 'hidden' },
});
