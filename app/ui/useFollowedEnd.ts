import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import type { FlatList, NativeScrollEvent, ScrollView } from 'react-native';

/** How a `List` tells that it has moved. */
export interface Follower {
  readonly onScroll: (event: NativeScrollEvent) => void;
  /** Its content has another height. */
  readonly onResize: () => void;
}

/** Milliseconds until new rows are measured. */
const PAUSE = 100;

/**
 * Scrolls a list to its end, each time `row` names another one there. A list draws its last rows only when it gets
 * near them, and its end moves on with each. So the end is followed until the person scrolls up.
 */
export function useFollowedEnd<Row>(list: RefObject<FlatList<Row> | null>, row: string | undefined): Follower {
  const isFollowing = useRef(false);
  const last = useRef({ y: 0, height: 0 });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const scroll = () => {
    // The list itself only guesses where its end is.
    const scroller = list.current?.getScrollResponder() as unknown as ScrollView | undefined;
    if (isFollowing.current) scroller?.scrollToEnd({ animated: false });
  };
  const follow = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(scroll, PAUSE);
  };
  const start = useEffectEvent(follow);
  useEffect(() => {
    isFollowing.current = row !== undefined;
    start();
    return () => clearTimeout(timer.current);
  }, [row]);
  return {
    onResize: follow,
    onScroll({ contentOffset: { y }, contentSize: { height } }) {
      // When rows above turn out lower than expected, the list moves up by itself.
      if (y < last.current.y && height >= last.current.height) isFollowing.current = false;
      last.current = { y, height };
    },
  };
}
