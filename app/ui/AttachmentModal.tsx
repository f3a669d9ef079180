import { type ReactNode, type Ref, useImperativeHandle, useMemo, useState } from 'react';
import { Animated, Keyboard, PanResponder, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SURFACES, THEME } from '@/foundation/theme';
import { useKeyboardTop } from './AboveKeyboard';
import type { SheetHandle } from './BottomSheet';
import { column } from './column';
import { useBackCloses } from './navigation';
import { Scroller } from './Scroller';
import { Shade } from './Shade';
import { Touchable } from './Touchable';
import { useMoving } from './useMoving';
import { useSheetFocus } from './useSheetFocus';

interface Props {
  /** Always visible. A touch on it opens and closes the sheet. */
  HeaderComponent: ReactNode;
  modalRef?: Ref<SheetHandle>;
  /** False if there is a footer below it, which already leaves room for the window's edge. */
  isOnGround?: boolean;
  children: ReactNode;
}

/**
 * A sheet at the bottom of a page that can be opened and closed, but not removed. It opens as high as its content, at
 * most as the page.
 */
export function AttachmentModal({ HeaderComponent, modalRef, isOnGround = true, children }: Props) {
  const insets = useSafeAreaInsets();
  const bottom = isOnGround ? insets.bottom : 0;
  const [room, setRoom] = useState(0);
  const [content, setContent] = useState(0);
  const { isOpen, isShown, risen, still, move } = useUnfolding();
  useImperativeHandle(modalRef, () => ({ open: () => move(true), close: () => move(false) }));
  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponder: (_event, { dx, dy }) => Math.abs(dy) > 12 && Math.abs(dy) > Math.abs(dx),
        onPanResponderRelease: (_event, { dy }) => move(dy < 0),
      }),
    [move],
  );

  // Closed, it would cover the line that somebody writes above a phone's keyboard.
  const isInTheWay = useKeyboardTop() !== Infinity && !isOpen;
  const inFront = useSheetFocus(isOpen, () => move(false));
  useBackCloses(isOpen, () => move(false));

  const strip = isOnGround ? (bottom ? 65 : 70) : 54;
  // Closed, it still reaches under the system's bar, also before its content is known.
  const height = Math.max(bottom, Math.min(content, room - strip - 24));
  const translateY = risen.interpolate({ inputRange: [0, 1], outputRange: [height - bottom, 0] });
  return (
    <View {...inFront} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)} style={styles.page}>
      <Animated.View style={[styles.shade, { opacity: risen, pointerEvents: isOpen ? 'auto' : 'none' }]}>
        <Shade onPress={() => move(false)} isButton={false} color="rgba(32,33,54,.42)" />
      </Animated.View>
      <Animated.View style={[styles.sheet, isInTheWay && styles.hidden, { transform: [{ translateY }] }]}>
        <View {...panHandlers}>
          <Touchable aria-expanded={isOpen} onPress={() => move(!isOpen)} style={[styles.strip, { minHeight: strip }]}>
            <View style={styles.handle} />
            {HeaderComponent}
          </Touchable>
        </View>
        <Animated.View style={[{ height, opacity: risen }, still]}>
          {isShown && (
            <Scroller
              covered={bottom}
              showsVerticalScrollIndicator={false}
              onContentSizeChange={(_width, needed) => setContent(needed)}
              contentContainerStyle={styles.content}
            >
              {children}
            </Scroller>
          )}
        </Animated.View>
      </Animated.View>
    </View>
  );
}

/** Moves the sheet up until its content is visible, and back down to its strip. */
function useUnfolding() {
  const [isOpen, setOpen] = useState(false);
  /** Still true while the sheet is closing. */
  const [isShown, setShown] = useState(false);
  const { value: risen, still, moveTo } = useMoving();
  const [move] = useState(() => (up: boolean) => {
    setOpen(up);
    if (up) setShown(true);
    else Keyboard.dismiss();
    moveTo(up ? 1 : 0, 280, () => setShown(up));
  });
  return { isOpen, isShown, risen, still, move };
}

const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', overflow: 'hidden', pointerEvents: 'box-none' },
  shade: StyleSheet.absoluteFill,
  sheet: {
    ...column,
    ...SURFACES.floating,
    borderBottomLeftRadius: 0,
    borderBottomRightRadius: 0,
  },
  hidden: { display: 'none' },
  strip: {
    justifyContent: 'center',
    paddingTop: 14,
    paddingBottom: 6,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    // Within the strip, since its edges are often those of the window.
    outlineOffset: -3,
    borderTopLeftRadius: SURFACES.floating.borderRadius,
    borderTopRightRadius: SURFACES.floating.borderRadius,
  },
  handle: {
    position: 'absolute',
    top: 6,
    alignSelf: 'center',
    width: 40,
    height: 4,
    borderRadius: 2,
    backgroundColor: THEME.BORDER_LIGHT_COLOR,
  },
  content: { gap: 14, paddingTop: 6, paddingHorizontal: THEME.BODY_HORIZONTAL },
});
