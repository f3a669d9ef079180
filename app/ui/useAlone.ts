import { useEffect, useLayoutEffect } from 'react';
import { Platform } from 'react-native';

let windows = 0;

/** What had the focus last. */
let last: EventTarget | null = null;
if (Platform.OS === 'web') globalThis.document?.addEventListener('focusin', ({ target }) => (last = target));

/** While a window lies over the page, neither keys nor screen readers get behind it. */
export function useAlone(open: boolean) {
  // A window gives the focus back to what had it. A field that was sent by Enter has just let go of it.
  useLayoutEffect(() => {
    if (!open || Platform.OS !== 'web' || document.activeElement !== document.body) return;
    if (last instanceof HTMLElement) last.focus({ preventScroll: true });
  }, [open]);
  useEffect(() => {
    const page = open && Platform.OS === 'web' ? document.getElementById('root') : null;
    if (!page) return;
    const cover = (step: number) => {
      windows += step;
      page.inert = windows > 0;
    };
    cover(1);
    return () => cover(-1);
  }, [open]);
}
