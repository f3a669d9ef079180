import { useMemo, useState } from 'react';
import { Animated, PanResponder } from 'react-native';

const FAR = 90;
const FAST = 0.6;

/**
 * Lets a swipe down close something. It gives handlers for the part to touch, and the style that follows the finger.
 */
export function useSwipeDown(onSwipe?: () => void) {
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
  return { panHandlers, follows: { transform: [{ translateY: down }] } };
}
