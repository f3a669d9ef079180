import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { brightness as light } from '@/platform/brightness';

const failed = (error: unknown) => logFailure('brightness', error);

/** How bright the screen is. Afterwards, and while the page is `left` for a similar one, it is as it was before. */
export function useScreenLight(left = false) {
  const [brightness, setBrightness] = useState(0);
  /** Set without need, a phone's light would no longer follow that of the room. */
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
