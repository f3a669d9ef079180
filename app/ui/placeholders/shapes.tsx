import { type ReactNode, useEffect, useState } from 'react';
import {
  AccessibilityInfo,
  Animated,
  type DimensionValue,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { driver } from '../motion';

/** Comes and goes slowly, which tells that something is on its way. */
export function Fading({ children }: { children: ReactNode }) {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const fadeTo = (toValue: number) => Animated.timing(opacity, { toValue, duration: 700, ...driver });
    const fading = Animated.loop(Animated.sequence([fadeTo(0.4), fadeTo(1)]));
    let shown = true;
    void AccessibilityInfo.isReduceMotionEnabled().then((still) => !still && shown && fading.start());
    return () => {
      shown = false;
      fading.stop();
    };
  }, [opacity]);
  return (
    <Animated.View accessible role="progressbar" aria-label={strings('loading')} style={{ opacity }}>
      {children}
    </Animated.View>
  );
}

interface RowProps {
  /** Their widths, as parts of the room beside the picture. */
  lines: readonly DimensionValue[];
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The place of a picture, with the places of texts at its right. */
export const Row = ({ lines, children, style }: RowProps) => (
  <View style={[styles.row, style]}>
    <View style={[styles.shape, styles.picture]} />
    <View style={styles.lines}>
      {lines.map((width, index) => (
        <View key={index} style={[styles.shape, styles.line, { width }]} />
      ))}
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  shape: { borderRadius: THEME.SPACE, backgroundColor: THEME.BACKGROUND_PLACEHOLDER },
  row: { flexDirection: 'row' },
  picture: { width: 48, height: 48 },
  lines: { flex: 1, gap: 10 },
  line: { height: 12 },
});
