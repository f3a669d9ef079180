import { useEffect, useRef } from 'react';
import { Platform, type View } from 'react-native';
import { useCatchSecondTap } from './useCatchSecondTap';

/** For a sheet within a page: while it is open, keeps keys off the rest of the page, and lets Escape close it. */
export function useSheetFocus(isUp: boolean, putDown: () => void) {
  const sheet = useRef<View>(null);
  useCatchSecondTap(isUp);
  useEffect(() => {
    if (!isUp || Platform.OS !== 'web') return;
    const own = sheet.current as unknown as HTMLElement;
    const shaded = [...(own.parentElement?.children ?? [])].filter(
      (part): part is HTMLElement => part instanceof HTMLElement && part !== own,
    );
    const cover = (isCovered: boolean) => shaded.forEach((part) => (part.inert = isCovered));
    cover(true);
    // The sheet needs the focus to notice Escape, also if something else has opened it.
    if (!own.contains(document.activeElement)) own.querySelector('button')?.focus({ preventScroll: true });
    return () => {
      cover(false);
      // The focused element may disappear with the content, so the focus goes to the button that opens the sheet.
      const { activeElement, body } = document;
      if (activeElement === body || own.contains(activeElement)) own.querySelector('button')?.focus();
    };
  }, [isUp]);
  return {
    ref: sheet,
    // On iPhones, screen readers then leave out the rest of the page too.
    accessibilityViewIsModal: isUp,
    onKeyUp: ({ nativeEvent }: { nativeEvent: { key: string } }) => void (nativeEvent.key === 'Escape' && putDown()),
  };
}
