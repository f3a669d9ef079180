import { type ReactNode, useMemo, useState } from 'react';
import { Animated, Modal, PanResponder, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';

interface Props {
  open?: boolean;
  /** What screen readers call it. */
  label: string;
  /** At a press beside it, a swipe down, Escape or Back. Without it, only what it holds can close it. */
  onClose?: () => void;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A small window above the page. */
export const Dialog = ({ open = true, label, onClose, children, style }: Props) => (
  <Modal visible={open} transparent animationType="fade" onRequestClose={() => onClose?.()} aria-label={label}>
    <View style={styles.screen}>
      <View onStartShouldSetResponder={() => true} onResponderRelease={onClose} style={styles.shade} />
      <Swiped onSwipe={onClose} style={[styles.dialog, style]}>
        {children}
      </Swiped>
    </View>
  </Modal>
);

const FAR = 90;
const FAST = 0.6;

/** Follows the finger down. */
function Swiped({ onSwipe, children, style }: Pick<Props, 'children' | 'style'> & { onSwipe?: () => void }) {
  const [down] = useState(() => new Animated.Value(0));
  const { panHandlers } = useMemo(() => {
    const settle = () => Animated.spring(down, { toValue: 0, useNativeDriver: false }).start();
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dx, dy }) => !!onSwipe && dy > 12 && dy > Math.abs(dx),
      onPanResponderMove: (_event, { dy }) => down.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_event, { dy, vy }) => (dy > FAR || vy > FAST ? onSwipe?.() : settle()),
      onPanResponderTerminate: settle,
    });
  }, [down, onSwipe]);
  return (
    <Animated.View {...panHandlers} style={[style, { transform: [{ translateY: down }] }]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: `${THEME.SUB_TEXT}b3` },
  dialog: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    padding: 22,
    borderRadius: 22,
    backgroundColor: THEME.WHITE,
    boxShadow: '0 18px 60px rgba(32,33,54,.28)',
  },
});
