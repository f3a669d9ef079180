import { type ReactNode, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { Animated, PanResponder, Platform, StyleSheet, View } from 'react-native';
import { catchSecondTap } from '@/platform/taps';

/** Milliseconds that it takes to turn to another page. */
const TURN = 220;

const FAR = 0.3;
const FAST = 0.5;

interface Props<Item> {
  items: readonly Item[];
  /** The index of the visible item. */
  page: number;
  /** The person has swiped to this item. */
  onPage: (page: number) => void;
  /** For pages that people leaf through by quick taps in one place, such as months. */
  quick?: boolean;
  /** Swiping is not possible. */
  locked?: boolean;
  keyOf: (item: Item) => string;
  renderPage: (item: Item, page: number) => ReactNode;
}

/** Shows one item at a time. A swipe leads to the next. */
export function Pager<Item>({ items, page, onPage, quick, locked = false, keyOf, renderPage }: Props<Item>) {
  const [width, setWidth] = useState(0);
  const [place] = useState(() => new Animated.Value(page));
  const last = items.length - 1;

  useEffect(() => turnTo(place, page), [place, page]);
  useLayoutEffect(() => {
    if (!quick) catchSecondTap();
  }, [quick, page]);

  const { panHandlers } = useMemo(() => {
    const within = (at: number) => Math.min(last, Math.max(0, at));
    const release = (moved: number, speed: number) => {
      const isTurned = Math.abs(moved) > FAR || Math.abs(speed) > FAST;
      const next = within(page - (isTurned ? Math.sign(moved) : 0));
      if (next === page) turnTo(place, page);
      else onPage(next);
    };
    return PanResponder.create({
      // Moves up and down are left to the page, which scrolls.
      onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
        !locked && Math.abs(dx) > 12 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderMove: (_event, { dx }) => place.setValue(within(page - dx / width)),
      onPanResponderRelease: (_event, { dx, vx }) => release(dx / width, vx),
      onPanResponderTerminate: () => turnTo(place, page),
    });
  }, [place, page, last, width, locked, onPage]);

  return (
    <View
      {...panHandlers}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.window, sideways]}
    >
      <Animated.View style={[styles.row, { transform: [{ translateX: Animated.multiply(place, -width) }] }]}>
        {items.map((item, at) => (
          <View key={keyOf(item)} ref={at === page ? letIn : keepOut} aria-hidden={at !== page} style={{ width }}>
            {Math.abs(at - page) < 2 && renderPage(item, at)}
          </View>
        ))}
      </Animated.View>
    </View>
  );
}

const turnTo = (place: Animated.Value, page: number) =>
  Animated.timing(place, { toValue: page, duration: TURN, useNativeDriver: false }).start();

/** Otherwise the tab key could reach a button on a hidden item. */
const reachable = (isReachable: boolean) => (view: View | null) => {
  if (view && Platform.OS === 'web') (view as unknown as HTMLElement).inert = !isReachable;
};
const letIn = reachable(true);
const keepOut = reachable(false);

/** The browser leaves these swipes to the app. */
const sideways: object | false = Platform.OS === 'web' && { touchAction: 'pan-y' };

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row' },
});
