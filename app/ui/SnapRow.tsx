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
import { type BlurEvent, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from './Button';
import { ignoreWhenHidden } from './ignoreWhenHidden';
import { isByKeys } from './SideScroller';

const PAUSE = 5000;

interface Props {
  /** The number of items, and the distance from one to the next. */
  places: number;
  step: number;
  /** The index of the item that is shown first. */
  start?: number;
  /** Space at both ends. */
  inset: number;
  /** Moves on by itself as long as the person does not use the row. */
  plays?: boolean;
  /** Draws an item, as wide as a step. It is called for those that are near the visible one. */
  children: (place: number, isSeen: boolean) => ReactNode;
  /** Gets the index of the visible item. */
  onPlace?: (place: number) => void;
  ref?: Ref<SnapRowHandle>;
}

export interface SnapRowHandle {
  /** Moves on by so many items. */
  move(by: number): void;
}

/** A row that always stops at an item. It moves by finger and wheel, and has two buttons for mouse and keys. */
export function SnapRow({ places, step, start = 0, inset, plays = false, children, onPlace, ref }: Props) {
  const scroller = useRef<ScrollView>(null);
  const [place, setPlace] = useState(start);
  const [isTouched, setTouched] = useState(false);
  const [isPointed, setPointed] = useState(false);
  const [isFocused, setFocused] = useState(false);
  const isHeld = isPointed || isFocused;
  // A wide window shows several items on both sides of this one.
  const reach = Math.ceil(useWindowDimensions().width / step) + 1;
  const [first, last] = [Math.max(0, place - reach), Math.min(places - 1, place + reach)];
  const move = (by: number) => {
    const next = (place + by + places) % places;
    scroller.current?.scrollTo({ x: next * step, animated: Math.abs(next - place) === 1 });
  };

  useImperativeHandle(ref, () => ({ move }));

  const tellPlace = useEffectEvent(() => onPlace?.(place));
  useEffect(() => tellPlace(), [place]);

  // Only for browsers: phones start at this item by themselves.
  useLayoutEffect(() => scroller.current?.scrollTo({ x: start * step, animated: false }), [start, step]);

  const moveOn = useEffectEvent(() => move(1));
  const isLeftAlone = plays && !isTouched && !isHeld;
  // Each item is shown for the full time, even if the person moved to it.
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
        <View style={[styles.items, { width: places * step, paddingLeft: first * step }]}>
          {Array.from({ length: last - first + 1 }, (_, index) => (
            <View
              key={first + index}
              onFocus={(event) => isByKeys(event) && move(first + index - place)}
              style={[snapPlace, { width: step }]}
            >
              {children(first + index, first + index === place)}
            </View>
          ))}
        </View>
      </ScrollView>
      {isHeld && place > 0 && <Arrow icon="chevron-left" label={strings('previous')} onPress={() => move(-1)} />}
      {isHeld && place < places - 1 && <Arrow icon="chevron-right" label={strings('next')} onPress={() => move(1)} />}
    </View>
  );
}

/** Whether the focus moves to something else within the row. Only browsers tell. */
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
const snapPlace = { scrollSnapAlign: 'start', scrollSnapStop: 'always' } as object;

const styles = StyleSheet.create({
  row: { scrollSnapType: 'x mandatory' } as object,
  items: { flexDirection: 'row' },
  arrow: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'box-none' },
  button: { backgroundColor: THEME.WHITE, boxShadow: SURFACES.floating.boxShadow },
});
