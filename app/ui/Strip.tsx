import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { useColumn } from './column';

/** A row of cards or tiles in a page's column. When it is longer, it goes on to the window's edges. */
export function Strip({ gap = 12, children }: { gap?: number; children: ReactNode }) {
  const room = useColumn().side + THEME.BODY_HORIZONTAL;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.strip, { marginHorizontal: -room }]}
      contentContainerStyle={[styles.cards, { gap, paddingHorizontal: room }]}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  // Otherwise the window's edge of the strip would cut the shadows.
  cards: { paddingVertical: 4 },
});
