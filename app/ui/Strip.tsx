import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { useColumn } from './column';

interface Props {
  gap?: number;
  /** How far its place is from the column's edge. */
  inset?: number;
  children: ReactNode;
}

/** A row of cards or tiles in a page's column. When it is longer, it goes on to the window's edges. */
export function Strip({ gap = 12, inset = THEME.BODY_HORIZONTAL, children }: Props) {
  const room = useColumn().side + inset;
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
