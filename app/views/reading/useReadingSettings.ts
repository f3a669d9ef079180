/*
 * Holds the look of an open book in state, starting from the stored settings with their gaps
 * filled. Changes are merged into that state and are not written to storage here, whereas a new
 * brightness goes to the device at once.
 */
import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Maybe, ReadingSettings } from '@/foundation/records';
import { brightness as light } from '@/platform/brightness';

const usual: ReadingSettings = {
  flow: 'paginated',
  fontsize: 16,
  lineheight: 30,
  backgroundColor: '#fff',
  textColor: '#2b2b2b',
};

/** The stored settings, and defaults for those that are missing. */
function settingsOf(stored: Maybe<Partial<ReadingSettings>>): ReadingSettings {
  const { flow, fontsize, lineheight, backgroundColor, textColor } = stored ?? {};
  // Number accepts a size stored as text, so "18" becomes 18. A missing size, 0 or an unreadable
  // one falls back to the default.
  return {
    flow: flow === 'scrolled' ? flow : usual.flow,
    fontsize: Number(fontsize) || usual.fontsize,
    lineheight: Number(lineheight) || usual.lineheight,
    backgroundColor: backgroundColor || usual.backgroundColor,
    textColor: textColor || usual.textColor,
  };
}

/** The look of an open book, and the brightness of the window. */
export function useReadingSettings(stored?: Maybe<Partial<ReadingSettings>>) {
  // Read on the first render only; another value of stored later has no effect.
  const [settings, setSettings] = useState(() => settingsOf(stored));
  // Shown until the device has answered, and kept if reading fails.
  const [brightness, setBrightness] = useState(0.5);
  useEffect(() => {
    light.read().then(setBrightness, (error) => logFailure('brightness', error));
  }, []);
  return {
    settings,
    change: (changes: Partial<ReadingSettings>) => setSettings((now) => ({ ...now, ...changes })),
    brightness,
    onChangeBrightness(value: number) {
      setBrightness(value);
      light.set(value).catch((error) => logFailure('brightness', error));
    },
  };
}

export type ReadingLook = ReturnType<typeof useReadingSettings>;
