import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef } from 'react';
import { Platform, View } from 'react-native';

/** Keys and screen readers go along to a page that opens. After it, they are where they were. */
export const FocusedPage = Platform.OS === 'web' ? FollowingPage : ({ children }: { children: ReactNode }) => children;

function focus(page: HTMLElement | null, last: HTMLElement | null) {
  // A page may have put the focus into its first field.
  if (!page || page.contains(document.activeElement)) return;
  last?.focus({ preventScroll: true });
  if (page.contains(document.activeElement)) return;
  page.tabIndex = -1;
  page.focus({ preventScroll: true });
  // Otherwise a click beside all controls would end here, and keys no longer scroll what was clicked.
  const release = () => page.removeAttribute('tabindex');
  page.addEventListener('pointerdown', release, { capture: true, once: true });
}

function FollowingPage({ children }: { children: ReactNode }) {
  const place = useRef<HTMLElement | null>(null);
  const last = useRef<HTMLElement | null>(null);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    // Moving the focus makes a browser lay out all pages, for which the first frame would have to wait.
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
