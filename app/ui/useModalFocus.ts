import { useContext, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { Platform } from 'react-native';
import { CoveredPart } from './Covered';
import { useCatchSecondTap } from './useCatchSecondTap';

/** Functions that close the open windows, the topmost last. */
const windows: (() => void)[] = [];

const listeners = new Set<() => void>();

/** Calls `act` each time when the last open window has closed, from which moment the page can take the focus again. */
export function whenWindowsClose(act: () => void) {
  listeners.add(act);
  return () => void listeners.delete(act);
}

/** The element that had the focus last. */
let last: EventTarget | null = null;

/** React Native's own windows react to Escape only after they have faded in. */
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

/** While a window is open, keeps keys and screen readers off the page behind it, and lets Escape close it. */
export function useModalFocus(open: boolean, onClose?: () => void) {
  const close = useEffectEvent(() => onClose?.());
  const isCovered = useContext(CoveredPart);
  useEffect(() => {
    if (open && isCovered) close();
  }, [open, isCovered]);
  useCatchSecondTap(open);
  useLayoutEffect(() => {
    if (!open) return;
    const closeThis = () => close();
    windows.push(closeThis);
    return () => void windows.splice(windows.indexOf(closeThis), 1);
  }, [open]);
  // A window returns the focus to the element that had it when the window opened. If a field was sent by Enter, it has
  // just lost the focus, so it gets it back first.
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
      // The window itself goes with the next frame, and holds the focus until then.
      if (!page.inert) requestAnimationFrame(() => listeners.forEach((act) => act()));
    };
  }, [open]);
}
