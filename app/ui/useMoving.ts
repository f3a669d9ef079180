import { useState } from 'react';
import { Animated, Easing, Platform, type ViewStyle } from 'react-native';
import { driver } from './motion';

/**
 * Moves something with things to press, such as a sheet, by a value between 0 and 1. Its content needs `still`: in
 * browsers, a press on what moves would reach whatever is below the pointer by the time that it ends, or nothing.
 */
export function useMoving() {
  const [value] = useState(() => new Animated.Value(0));
  const [isMoving, setMoving] = useState(false);
  /** Calls `onThere` unless it was sent elsewhere before. */
  const [moveTo] = useState(() => (toValue: 0 | 1, duration: number, onThere: () => void) => {
    setMoving(true);
    const moves = Animated.timing(value, { toValue, duration, easing: Easing.out(Easing.cubic), ...driver });
    moves.start(({ finished }) => {
      if (!finished) return;
      setMoving(false);
      onThere();
    });
  });
  const still: ViewStyle | false = Platform.OS === 'web' && isMoving && { pointerEvents: 'none' };
  return { value, still, moveTo };
}
