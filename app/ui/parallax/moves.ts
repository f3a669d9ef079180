import type { Animated } from 'react-native';

/** The picture grows when it is pulled down. Upwards it moves a third as far as the page. */
export const pictureMoves = (scrolled: Animated.Value, height: number) => ({
  transform: [
    {
      translateY: scrolled.interpolate({
        inputRange: [-height, 0, height],
        outputRange: [height / 2, 0, -height / 3],
      }),
    },
    { scale: scrolled.interpolate({ inputRange: [-height, 0, height], outputRange: [2, 1, 1] }) },
  ] as const,
});

/** The bar appears while the header scrolls away, and is complete two of its own heights before the end. */
export function barFades(scrolled: Animated.Value, height: number, barHeight: number) {
  const end = Math.max(1, height - 2 * barHeight);
  return { opacity: scrolled.interpolate({ inputRange: [0.3 * end, end], outputRange: [0, 1], extrapolate: 'clamp' }) };
}
