/*
 * Lays a gradient behind a scrolling column, with a back button on top only if `onBack` is given.
 * The children follow in the same column, so their flexible parts share the height that is left.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { Scroller } from '@/ui/Scroller';

/** The frame of the pages for signing in. Flexible content fills the window. */
export function BrightPage({ onBack, children }: { onBack?: () => void; children: ReactNode }) {
  // The gradient reaches under the status bar; only the content is moved down by the inset.
  const { top } = useSafeAreaInsets();
  return (
    <LinearGradient colors={['#FFFFFF', '#F2F2F2']} style={styles.page}>
      <Scroller contentContainerStyle={[styles.content, { paddingTop: top }]}>
        {onBack && <IconButton icon="chevron-left" label={strings('back')} onPress={onBack} style={styles.back} />}
        {children}
      </Scroller>
    </LinearGradient>
  );
}

/**
 * `flexGrow` makes the column at least as high as the window and still lets longer content scroll.
 * In a window 1000 wide the column is 480, with 260 free on either side.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  // In line with the texts below.
  back: { marginTop: 8, marginLeft: -12 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    paddingHorizontal: THEME.BODY_HORIZONTAL_24,
  },
});
