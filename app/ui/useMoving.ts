import { useState } from 'react';
import { Animated, Easing, type ViewProps } from 'react-native';
import { driver } from './motion';

/** After a touch, browsers take a moment to find what it pressed. */
const PRESS = 50;

/**
 * Moves something with things to press, such as a sheet, by a value between 0 and 1. The view needs `hold`: it stands
 * still while a browser's pointer is down on it. Otherwise it would slide away from below the pointer, and nothing would
 * be pressed.
 */
export function useMoving() {
  const [moving] = useState(() => {
    const value = new Animated.Value(0);
    let goOn: ((delay: number) => void) | undefined;
    let isHeld = false;
    const release = () => {
      if (isHeld) goOn?.(PRESS);
      isHeld = false;
    };
    const hold: Pick<ViewProps, 'onPointerDown' | 'onPointerUp' | 'onPointerLeave'> = {
      onPointerDown() {
        isHeld = true;
        value.stopAnimation();
      },
      onPointerUp: release,
      onPointerLeave: release,
    };
    /** Calls `onThere` unless it was sent elsewhere before. */
    function moveTo(toValue: 0 | 1, duration: number, onThere: () => void) {
      goOn = (delay) =>
        Animated.timing(value, { toValue, duration, delay, easing: Easing.out(Easing.cubic), ...driver }).start(
          ({ finished }) => {
            if (!finished) return;
            goOn = undefined;
            onThere();
          },
        );
      goOn(0);
    }
    return { value, hold, moveTo };
  });
  return moving;
}
