import { createContext, type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { Platform, type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';

/** Whether something covers this part of the page. Its windows close then, since they would lie above the cover. */
export const CoveredPart = createContext(false);

/** Whether the keys of a keyboard must pass this by. In browsers `inert` does that for all of the part. */
export const useIsOutOfReach = () => useContext(CoveredPart) && Platform.OS !== 'web';

interface Props {
  /** What lies over the content, such as a `LoadingOverlay`. Nothing does if it is empty. */
  by: ReactNode;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Shows that nothing in the content can be changed any more. */
export const Veil = () => <View style={styles.veil} />;

/** While something covers the content, neither touches, keys nor screen readers reach it. */
export function Covered({ by, children, style = styles.page }: Props) {
  const isCovered = Boolean(by);
  const content = useRef<View>(null);
  const giveBack = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    if (isCovered) giveBack.current = takeFocus(content.current);
    else giveBack.current?.();
  }, [isCovered]);
  return (
    <View style={style}>
      <View ref={content} aria-hidden={isCovered} style={styles.content}>
        <CoveredPart value={isCovered}>{children}</CoveredPart>
      </View>
      {by}
    </View>
  );
}

/** Otherwise what people type would still go to the covered field. Gives what returns the focus to it. */
function takeFocus(content: unknown): () => void {
  if (Platform.OS !== 'web') {
    const field = TextInput.State.currentlyFocusedInput();
    field?.blur();
    return () => field?.focus();
  }
  const part = content as HTMLElement;
  const focused = part.contains(document.activeElement) ? (document.activeElement as HTMLElement) : null;
  part.inert = true;
  return () => {
    part.inert = false;
    focused?.focus({ preventScroll: true });
  };
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1, flexShrink: 1 },
  veil: { ...StyleSheet.absoluteFill, opacity: 0.4, backgroundColor: THEME.BACKGROUND },
});
