import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { brightness as light } from '@/platform/brightness';
import { useWhenCovered, useWhenUncovered } from '@/ui/navigation';

/** How bright the screen was before a page changed it. A page that opens meanwhile must not take the change for that. */
let usual: number | undefined;

const set = (value: number) => light.set(value).catch((error) => logFailure('brightness', error));

/** How bright the screen is while one reads. Below other pages and afterwards it is as it was before. */
export function useScreenLight() {
  const [brightness, setBrightness] = useState(0);
  const before = useRef<number>(undefined);
  /** Set without need, a phone's light would no longer follow that of the room. */
  const chosen = useRef<number>(undefined);

  function change(value: number) {
    chosen.current = value;
    usual ??= before.current;
    setBrightness(value);
    void set(value);
  }
  function restore() {
    if (chosen.current === undefined || usual === undefined) return;
    void set(usual);
    usual = undefined;
  }
  useWhenCovered(restore);
  useWhenUncovered(() => chosen.current !== undefined && change(chosen.current));
  useEffect(() => {
    const reading = usual === undefined ? light.read() : Promise.resolve(usual);
    reading.then(
      (found) => {
        before.current = found;
        setBrightness(found);
      },
      (error) => logFailure('brightness', error),
    );
    return restore;
  }, []);
  return { brightness, onChangeBrightness: change };
}
