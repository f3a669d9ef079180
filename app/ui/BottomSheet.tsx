import { type ReactNode, type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { Animated, Platform, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { THEME } from '@/foundation/theme';
import { letTurn } from '@/platform/orientation';
import { catchSecondTap } from '@/platform/taps';
import { ModalWindow } from './ModalWindow';
import { useBackCloses, useIsCovered } from './navigation';
import { OnColour } from './OnColour';
import { Scroller } from './Scroller';
import { Shade } from './Shade';
import { useSwipeDown } from './swipeDown';
import { useMoving } from './useMoving';

/** Lets a page open and close its sheet. */
export interface SheetHandle {
  open(): void;
  close(): void;
}

interface Props {
  modalRef?: Ref<SheetHandle>;
  /** Its name for screen readers. */
  label?: string;
  /** `auto` makes it as high as its content. */
  height?: number | 'auto';
  /** Allows a phone to turn. In landscape the sheet is as high as its content. */
  rotatable?: boolean;
  /** Makes the sheet as wide as the window. */
  noMargin?: boolean;
  /** Space below the sheet. */
  popUpHeight?: number;
  background?: string;
  /** Stays visible above the content. A swipe down on it closes the sheet. */
  HeaderComponent?: ReactNode;
  /** The sheet has a button that closes it. Otherwise the shade around it is one for screen readers. */
  hasButton?: boolean;
  /** False for content that scrolls by itself. */
  scrolls?: boolean;
  onClosed?: () => void;
  children?: ReactNode;
}

/** Between a sheet and the buttons of a phone's system, at the least. */
const GAP = 8;

/** A sheet over the lower part of the page. A press beside it, Back and Escape close it. */
export function BottomSheet({ modalRef, label, height = 500, rotatable = false, onClosed, ...rest }: Props) {
  const { shown: isOpen, isClosing, open, close, risen, still } = useRising();
  // Hidden while another page is open, for example a picture, which it would cover. It returns afterwards.
  const isCovered = useIsCovered();
  const shown = isOpen && !isCovered;
  useBackCloses(shown, close);
  const window = useWindowDimensions();
  const { top, left, right } = useSafeAreaInsets();
  useImperativeHandle(modalRef, () => ({ open, close }));
  useEffect(() => {
    if (rotatable) letTurn();
  }, [rotatable]);

  const lies = rotatable && window.width > window.height;
  const below = risen.interpolate({ inputRange: [0, 1], outputRange: [window.height, 0] });
  return (
    <ModalWindow
      open={shown}
      label={label}
      onClose={close}
      onGone={() => !isOpen && onClosed?.()}
      style={[styles.window, { paddingTop: top + 44, paddingLeft: left, paddingRight: right }]}
    >
      <Animated.View
        style={[
          styles.rising,
          !rest.noMargin && styles.margin,
          // Otherwise a second tap would choose again.
          isClosing && styles.still,
          { transform: [{ translateY: below }] },
        ]}
      >
        {/* What opens the sheet may stand on another colour. */}
        <OnColour value={!!rest.background}>
          <Sheet height={lies ? undefined : height} still={still} onSwipe={close} {...rest} />
        </OnColour>
      </Animated.View>
      <Animated.View style={[styles.shade, { opacity: risen }]}>
        <Shade onPress={close} isButton={!rest.hasButton} color="rgba(32,33,54,.42)" />
      </Animated.View>
    </ModalWindow>
  );
}

function Sheet({
  height,
  background = THEME.WHITE,
  popUpHeight = 20,
  still,
  onSwipe,
  ...rest
}: Props & { still: ViewStyle | false; onSwipe: () => void }) {
  const { HeaderComponent, scrolls = true, children } = rest;
  const { panHandlers, follows } = useSwipeDown(onSwipe);
  const { bottom } = useSafeAreaInsets();
  const isOnGround = popUpHeight === 0;
  const covered = isOnGround ? bottom : 0;
  return (
    <Animated.View
      style={[
        styles.sheet,
        isOnGround && styles.onGround,
        { height, marginBottom: isOnGround ? 0 : Math.max(popUpHeight, bottom + GAP), backgroundColor: background },
        still,
        follows,
      ]}
    >
      {HeaderComponent && (
        <View {...panHandlers} style={unselectable}>
          {HeaderComponent}
        </View>
      )}
      {scrolls ? (
        <Scroller covered={covered} showsVerticalScrollIndicator={false} contentContainerStyle={styles.whole}>
          {children}
        </Scroller>
      ) : (
        <View style={[styles.all, { paddingBottom: covered }]}>{children}</View>
      )}
    </Animated.View>
  );
}

/** Moves something up from below the window and back down. */
function useRising() {
  const [shown, setShown] = useState(false);
  const [isClosing, setClosing] = useState(false);
  const { value: risen, still, moveTo } = useMoving();
  return {
    shown,
    isClosing,
    risen,
    still,
    open() {
      setShown(true);
      setClosing(false);
      moveTo(1, 400, catchSecondTap);
    },
    close() {
      if (!shown) return;
      setClosing(true);
      // If the sheet was opened again while it was closing, it stays.
      moveTo(0, 220, () => setShown(false));
    },
  };
}

// Otherwise a mouse would select the text of the header in place of pulling the sheet.
const unselectable: object | false = Platform.OS === 'web' && { userSelect: 'none' };

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  all: { flex: 1 },
  whole: { paddingBottom: 0 },
  shade: { ...StyleSheet.absoluteFill, zIndex: -1 },
  rising: { flexShrink: 1 },
  still: { pointerEvents: 'none' },
  margin: { paddingHorizontal: 20 },
  sheet: {
    flexShrink: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: 640,
    borderRadius: 20,
    overflow: 'hidden',
  },
  onGround: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
});
