import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { useColumn } from './column';

interface Props {
  gap?: number;
  /** The distance of its parent from the edge of the column. */
  inset?: number;
  children: ReactNode;
}

/**
 * A row of cards or tiles. If it does not fit into the page's column, it scrolls and reaches to the edges of the
 * window.
 */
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
  // Otherwise the shadows would be cut off.
  cards: { paddingVertical: 4 },
});
