import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { navigationRef } from './navigation';
import { FocusKeeper, nameAfterHeading } from './pageFocus';
import { whenWindowsClose } from './useModalFocus';

/**
 * In the browser, moves the focus to a page that opens, for keys and screen readers. After it closes, the focus returns
 * to where it was. The window is named after the page.
 */
export const FocusedPage = Platform.OS === 'web' ? FollowingPage : ({ children }: { children: ReactNode }) => children;

const elementOf = (view: unknown) => view as HTMLElement;

/** Milliseconds between two looks at the page's heading. */
const PAUSE = 100;

function FollowingPage({ children }: { children: ReactNode }) {
  const place = useRef<View>(null);
  const isFocused = useIsFocused();
  const [keeperOf] = useState(() => {
    let keeper: FocusKeeper | undefined;
    return (page: HTMLElement) => (keeper ??= new FocusKeeper(page));
  });
  useEffect(() => {
    if (!isFocused) return;
    const page = elementOf(place.current);
    const focus = keeperOf(page);
    // Waits for the first frame, since focusing makes the browser lay out all pages.
    let entering: ReturnType<typeof setTimeout>;
    const enter = () => (entering = setTimeout(() => focus.enter()));
    const frame = requestAnimationFrame(enter);
    // A page can't take the focus as long as a window covers it, such as the sheet that has opened the page.
    const leaveWindows = whenWindowsClose(enter);

    let naming: ReturnType<typeof setTimeout> | undefined;
    const name = () => {
      naming ??= setTimeout(() => {
        naming = undefined;
        nameAfterHeading(page);
      }, PAUSE);
    };
    const leaveTabs = navigationRef.addListener('state', name);
    const changes = new MutationObserver(() => {
      // A control that disappears when it loses the focus comes here before the next one gets it, so this waits too.
      if (focus.isLost) enter();
      name();
    });
    changes.observe(page, { childList: true, characterData: true, subtree: true });
    name();
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(entering);
      clearTimeout(naming);
      leaveWindows();
      leaveTabs();
      changes.disconnect();
    };
  }, [isFocused, keeperOf]);
  return (
    <View
      ref={place}
      role="main"
      onFocus={({ target, currentTarget }) => keeperOf(elementOf(currentTarget)).note(elementOf(target))}
      style={styles.page}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  // The page itself needs no ring around it.
  page: { flex: 1, outlineStyle: 'none' as 'solid' },
});
