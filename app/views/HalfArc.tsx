import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  /** How much of it shows, from 0 to 1. */
  part: number;
  /** The diameter of the circle. */
  size: number;
  /** In degrees. Without it, the arc begins at the left and goes over the top. */
  turn?: number;
  /** The whole ring, of which this is a piece. */
  children: ReactNode;
}

/** What a half shows of itself, in a range that it can have. */
const shown = (part: number) => Math.min(1, Math.max(0, part)) || 0;

/** The upper half of a ring, uncovered from the left. */
export function HalfArc({ part, size, turn = 0, children }: Props) {
  const end = 180 * shown(part);
  const circle = { width: size, height: size };
  const turned = (degrees: number) => ({ transform: [{ rotate: `${degrees}deg` }] });
  return (
    <View style={[circle, styles.over, turned(turn)]}>
      <View style={[styles.window, { height: size / 2 }]}>
        {/* A half that waits below the window, and turns into it from the left. */}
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
