import type { Animated } from 'react-native';

/** The picture follows a pull down and grows with it. Upwards it goes a third as far as the page. */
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

/** The bar comes in over the last part of the header's way, and is all there two of its own heights before the end. */
export function barFades(scrolled: Animated.Value, height: number, barHeight: number) {
  const end = Math.max(1, height - 2 * barHeight);
  return { opacity: scrolled.interpolate({ inputRange: [0.3 * end, end], outputRange: [0, 1], extrapolate: 'clamp' }) };
}
