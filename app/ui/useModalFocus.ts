import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { Platform } from 'react-native';

/** How each window over the page closes, the topmost last. */
const windows: (() => void)[] = [];

/** What had the focus last. */
let last: EventTarget | null = null;

/** React Native's own windows hear Escape only once they have faded in. */
function closeTopmost(event: KeyboardEvent) {
  const close = windows.at(-1);
  if (event.key !== 'Escape' || !close) return;
  event.stopPropagation();
  close();
}

if (Platform.OS === 'web') {
  globalThis.document?.addEventListener('focusin', ({ target }) => (last = target));
  globalThis.document?.addEventListener('keyup', closeTopmost, true);
}

/** While a window lies over the page, neither keys nor screen readers get behind it, and Escape closes it. */
export function useModalFocus(open: boolean, onClose?: () => void) {
  const close = useEffectEvent(() => onClose?.());
  useLayoutEffect(() => {
    if (!open) return;
    const closeThis = () => close();
    windows.push(closeThis);
    return () => void windows.splice(windows.indexOf(closeThis), 1);
  }, [open]);
  // A window gives the focus back to what had it. A field that was sent by Enter has just let go of it.
  useLayoutEffect(() => {
    if (!open || Platform.OS !== 'web' || document.activeElement !== document.body) return;
    if (last instanceof HTMLElement) last.focus({ preventScroll: true });
  }, [open]);
  useEffect(() => {
    const page = open && Platform.OS === 'web' ? document.getElementById('root') : null;
    if (!page) return;
    page.inert = true;
    return () => {
      page.inert = windows.length > 0;
    };
  }, [open]);
}
