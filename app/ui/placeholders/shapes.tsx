import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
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

const IsFading = createContext(false);

/** Makes placeholders fade in and out. Screen readers announce all shapes in it as one. */
export const Fading = ({ children }: { children: ReactNode }) =>
  useContext(IsFading) ? children : <Outermost>{children}</Outermost>;

function Outermost({ children }: { children: ReactNode }) {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const fadeTo = (toValue: number) => Animated.timing(opacity, { toValue, duration: 700, ...driver });
    const fading = Animated.loop(Animated.sequence([fadeTo(0.6), fadeTo(1)]));
    let shown = true;
    void AccessibilityInfo.isReduceMotionEnabled().then((still) => !still && shown && fading.start());
    return () => {
      shown = false;
      fading.stop();
    };
  }, [opacity]);
  return (
    <Animated.View accessible role="progressbar" aria-label={strings('loading')} style={{ opacity }}>
      <IsFading value>{children}</IsFading>
    </Animated.View>
  );
}

/** A grey shape in place of a text, a photo or anything else. */
export const Shape = ({ style, ...size }: Pick<ViewStyle, 'width' | 'height'> & { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.shape, size, style]} />
);

interface RowProps {
  /** The widths of the lines, as parts of the space beside the picture. */
  lines: readonly DimensionValue[];
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The shape of a picture with lines of text at its right. */
export const Row = ({ lines, children, style }: RowProps) => (
  <View style={[styles.row, style]}>
    <Shape width={48} height={48} />
    <View style={styles.lines}>
      {lines.map((width, index) => (
        <Shape key={index} width={width} height={12} />
      ))}
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  // Dark enough to be seen on white and on the colour of pages, even when it has faded.
  shape: { borderRadius: THEME.SPACE, backgroundColor: `${THEME.BG_PRIMARY}99` },
  row: { flexDirection: 'row' },
  lines: { flex: 1, gap: 10 },
});
