import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type BlurEvent, ScrollView, StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from './Button';
import { ignoreWhenHidden } from './ignoreWhenHidden';

const PAUSE = 5000;

interface Props {
  /** How many things stand side by side, and how far it is from one to the next. */
  places: number;
  step: number;
  /** The first one that is seen. */
  start?: number;
  /** Room at both ends. */
  inset: number;
  /** Moves on by itself, unless somebody holds it. */
  plays?: boolean;
  /** Draws them, or those near the place that is seen. */
  children: (place: number) => ReactNode;
  /** Hears which one is seen. */
  onPlace?: (place: number) => void;
  ref?: Ref<SnapRowHandle>;
}

export interface SnapRowHandle {
  /** Goes on by so many places. */
  move(by: number): void;
}

/** A row that stops at each of its places. It moves by finger and by wheel, and for mouse and keys by two buttons. */
export function SnapRow({ places, step, start = 0, inset, plays = false, children, onPlace, ref }: Props) {
  const scroller = useRef<ScrollView>(null);
  const [place, setPlace] = useState(start);
  const [isTouched, setTouched] = useState(false);
  const [isPointed, setPointed] = useState(false);
  const [isFocused, setFocused] = useState(false);
  const isHeld = isPointed || isFocused;
  const move = (by: number) => {
    const next = (place + by + places) % places;
    scroller.current?.scrollTo({ x: next * step, animated: Math.abs(next - place) === 1 });
  };

  useImperativeHandle(ref, () => ({ move }));

  const tellPlace = useEffectEvent(() => onPlace?.(place));
  useEffect(() => tellPlace(), [place]);

  // Phones start there by themselves.
  useLayoutEffect(() => scroller.current?.scrollTo({ x: start * step, animated: false }), [start, step]);

  const moveOn = useEffectEvent(() => move(1));
  const isLeftAlone = plays && !isTouched && !isHeld;
  // Each place gets its whole time, however it came into view.
  useEffect(() => {
    if (!isLeftAlone) return;
    const timer = setInterval(() => moveOn(), PAUSE);
    return () => clearInterval(timer);
  }, [isLeftAlone, place]);

  return (
    <View
      onPointerEnter={({ nativeEvent }) => setPointed(nativeEvent.pointerType === 'mouse')}
      onPointerLeave={() => setPointed(false)}
      onFocus={() => setFocused(true)}
      onBlur={(event) => setFocused(staysWithin(event))}
    >
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentOffset={{ x: start * step, y: 0 }}
        snapToInterval={step}
        disableIntervalMomentum
        decelerationRate="fast"
        scrollEventThrottle={32}
        onScroll={ignoreWhenHidden(({ nativeEvent }) => setPlace(Math.round(nativeEvent.contentOffset.x / step)))}
        onTouchStart={() => setTouched(true)}
        onTouchEnd={() => setTouched(false)}
        onTouchCancel={() => setTouched(false)}
        contentContainerStyle={{ paddingHorizontal: inset }}
        style={[styles.row, { scrollPaddingLeft: inset } as object]}
      >
        {children(place)}
      </ScrollView>
      {isHeld && place > 0 && <Arrow icon="chevron-left" label={strings('previous')} onPress={() => move(-1)} />}
      {isHeld && place < places - 1 && <Arrow icon="chevron-right" label={strings('next')} onPress={() => move(1)} />}
    </View>
  );
}

/** Whether the focus goes on to something else in the row. Only browsers say where to. */
function staysWithin({ currentTarget, nativeEvent }: BlurEvent) {
  const row = currentTarget as unknown as Partial<Node>;
  const next = 'relatedTarget' in nativeEvent && (nativeEvent.relatedTarget as Node | null);
  return Boolean(next && row.contains?.(next));
}

type ArrowProps = { icon: 'chevron-left' | 'chevron-right'; label: string; onPress: () => void };

const Arrow = (button: ArrowProps) => (
  <View style={[styles.arrow, button.icon === 'chevron-left' ? { left: 12 } : { right: 12 }]}>
    <IconButton {...button} style={styles.button} />
  </View>
);

/** Tells browsers where the row stops. */
export const snapPlace = { scrollSnapAlign: 'start', scrollSnapStop: 'always' } as object;

const styles = StyleSheet.create({
  row: { scrollSnapType: 'x mandatory' } as object,
  arrow: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'box-none' },
  button: { backgroundColor: THEME.WHITE, boxShadow: SURFACES.floating.boxShadow },
});
