import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef } from 'react';
import { Platform, View } from 'react-native';

/**
 * In the browser, moves the focus to a page that opens, for keys and screen readers. After it closes, the focus returns
 * to where it was.
 */
export const FocusedPage = Platform.OS === 'web' ? FollowingPage : ({ children }: { children: ReactNode }) => children;

function focus(page: HTMLElement | null, last: HTMLElement | null) {
  // The page may have focused its first field already.
  if (!page || page.contains(document.activeElement)) return;
  last?.focus({ preventScroll: true });
  if (page.contains(document.activeElement)) return;
  page.tabIndex = -1;
  page.focus({ preventScroll: true });
  // With a `tabindex`, the page would take the focus at every click beside a control. Then keys would no longer scroll
  // what was clicked.
  const release = () => page.removeAttribute('tabindex');
  page.addEventListener('pointerdown', release, { capture: true, once: true });
}

function FollowingPage({ children }: { children: ReactNode }) {
  const place = useRef<HTMLElement | null>(null);
  const last = useRef<HTMLElement | null>(null);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    // Waits for the first frame, since focusing makes the browser lay out all pages.
    let timer: ReturnType<typeof setTimeout>;
    const frame = requestAnimationFrame(() => (timer = setTimeout(() => focus(place.current, last.current))));
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [isFocused]);
  return (
    <View
      ref={(view) => void (place.current = view as HTMLElement | null)}
      onFocus={({ target }) => void (last.current = target as unknown as HTMLElement)}
      style={{ flex: 1, outlineWidth: 0 }}
    >
      {children}
    </View>
  );
}
