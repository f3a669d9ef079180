import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { brightness as light } from '@/platform/brightness';

const failed = (error: unknown) => logFailure('brightness', error);

/**
 * Reads and sets the brightness of the screen. It is restored when the page closes, or while it is `left` for a similar
 * one.
 */
export function useScreenLight(left = false) {
  const [brightness, setBrightness] = useState(0);
  /** Only a changed brightness is restored: after any setting, a phone no longer adapts to the light around it. */
  const isChanged = useRef(false);
  useEffect(() => {
    if (left) return;
    let before: number | undefined;
    light.read().then((found) => {
      before = found;
      setBrightness(found);
    }, failed);
    return () => {
      if (isChanged.current && before !== undefined) light.set(before).catch(failed);
      isChanged.current = false;
    };
  }, [left]);
  return {
    brightness,
    onChangeBrightness(value: number) {
      isChanged.current = true;
      setBrightness(value);
      light.set(value).catch(failed);
    },
  };
}
