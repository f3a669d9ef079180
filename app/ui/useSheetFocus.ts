import { useEffect, useRef } from 'react';
import { Platform, type View } from 'react-native';

/** For a sheet that belongs to its page: while it is up, keys stay off what it shades, and Escape puts it down. */
export function useSheetFocus(isUp: boolean, putDown: () => void) {
  const sheet = useRef<View>(null);
  useEffect(() => {
    if (!isUp || Platform.OS !== 'web') return;
    const own = sheet.current as unknown as HTMLElement;
    const shaded = [...(own.parentElement?.children ?? [])].filter(
      (part): part is HTMLElement => part instanceof HTMLElement && part !== own,
    );
    const cover = (isCovered: boolean) => shaded.forEach((part) => (part.inert = isCovered));
    cover(true);
    // Otherwise Escape would be heard by nobody, when something else pulled it up.
    if (!own.contains(document.activeElement)) own.querySelector('button')?.focus({ preventScroll: true });
    return () => {
      cover(false);
      // What was in it goes away, but for what pulls it up.
      const { activeElement, body } = document;
      if (activeElement === body || own.contains(activeElement)) own.querySelector('button')?.focus();
    };
  }, [isUp]);
  return {
    ref: sheet,
    onKeyUp: ({ nativeEvent }: { nativeEvent: { key: string } }) => void (nativeEvent.key === 'Escape' && putDown()),
  };
}
