import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { ModalWindow } from './ModalWindow';
import { useBackCloses } from './navigation';
import { Shade } from './Shade';
import { useSwipeDown } from './swipeDown';

interface Props {
  open?: boolean;
  /** Its name for screen readers. */
  label: string;
  /**
   * Called after a press beside the window, a swipe down, Escape or Back. Without it, only the content can close the
   * window.
   */
  onClose?: () => void;
  /** The content has a button that closes the window. Otherwise the shade around it is one for screen readers. */
  hasButton?: boolean;
  /** The window does not move with a finger. */
  still?: boolean;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A small window above the page. */
export function Dialog({ open = true, label, onClose, hasButton, still, children, style }: Props) {
  useBackCloses(open && !!onClose, () => onClose?.());
  return (
    <ModalWindow fades open={open} label={label} onClose={onClose} style={styles.screen}>
      <Swiped
        onSwipe={still ? undefined : onClose}
        tabIndex={hasButton ? undefined : -1}
        style={[styles.dialog, style]}
      >
        {children}
      </Swiped>
      <Shade onPress={onClose} isButton={!hasButton} color={`${THEME.SUB_TEXT}b3`} />
    </ModalWindow>
  );
}

interface SwipedProps extends Pick<Props, 'children' | 'style'> {
  onSwipe?: () => void;
  /** With -1 it takes the focus when it opens. Otherwise the shade would get it, and a ring around the whole page. */
  tabIndex?: -1;
}

/** Moves down with the finger. */
function Swiped({ onSwipe, style, ...rest }: SwipedProps) {
  const { panHandlers, follows } = useSwipeDown(onSwipe);
  return <Animated.View {...panHandlers} {...rest} style={[style, follows]} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  dialog: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    padding: 22,
    ...SURFACES.floating,
    outlineStyle: 'none' as 'solid',
  },
});
