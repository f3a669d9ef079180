import type { Animated, ViewStyle } from 'react-native';

/** The picture scrolls with the page. */
export const pictureMoves = (
  _scrolled: Animated.Value,
  _height: number,
): Animated.WithAnimatedObject<ViewStyle> => ({});
