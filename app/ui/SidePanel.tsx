import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { ModalWindow } from './ModalWindow';
import { driver } from './motion';

interface Props {
  open: boolean;
  onClose: () => void;
  /** Its name for screen readers. */
  label: string;
  children: ReactNode;
}

/** A panel that comes in from the left, over the whole page. Back and Escape close it. */
export function SidePanel({ open, onClose, label, children }: Props) {
  const [shown, setShown] = useState(open);
  const [place] = useState(() => new Animated.Value(open ? 0 : 1));
  if (open && !shown) setShown(true);
  useEffect(() => {
    const slide = Animated.timing(place, { toValue: open ? 0 : 1, duration: 220, ...driver });
    slide.start(({ finished }) => finished && !open && setShown(false));
    return () => slide.stop();
  }, [open, place]);
  const translateX = place.interpolate({ inputRange: [0, 1], outputRange: ['0%', '-100%'] });
  return (
    <ModalWindow open={shown} label={label} onClose={onClose} style={styles.window}>
      <Animated.View style={[styles.panel, { transform: [{ translateX }] }]}>{children}</Animated.View>
    </ModalWindow>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  panel: { flex: 1, backgroundColor: THEME.BACKGROUND },
});
