/*
 * Moves a value owned by the caller between 0 at rest and 1 when pressed, and maps it to a scale:
 * halfway, the default sizes give 0.975.
 */
import { Animated } from 'react-native';
import { driver } from '@/ui/motion';

const QUICK = 150;

const to =
  (toValue: number) =>
  (value: Animated.Value, duration = QUICK) =>
    Animated.timing(value, { toValue, duration, ...driver }).start();

/** Shrinks something while it is pressed. */
export const PressScaleAnimation = {
  getScaleTransformationStyle: (value: Animated.Value, startSize = 1, endSize = 0.95) => ({
    transform: [{ scale: value.interpolate({ inputRange: [0, 1], outputRange: [startSize, endSize] }) }],
  }),
  pressInAnimation: to(1),
  pressOutAnimation: to(0),
};
