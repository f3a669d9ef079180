import type { Animated, ViewStyle } from 'react-native';

/** The picture scrolls half as far as the page, and grows when it is pulled down. */
export const pictureMoves = (scrolled: Animated.Value, height: number): Animated.WithAnimatedObject<ViewStyle> => {
  const inputRange = [-height, 0, height];
  return {
    transform: [
      { translateY: scrolled.interpolate({ inputRange, outputRange: [-height / 2, 0, height / 2] }) },
      { scale: scrolled.interpolate({ inputRange, outputRange: [2, 1, 1] }) },
    ],
  };
};
