import { Children, type ReactNode, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { useColumn } from './column';
import { SideScroller } from './SideScroller';

interface Props {
  gap?: number;
  /** The distance of its parent from the edge of the column. */
  inset?: number;
  children: ReactNode;
}

/** So many cards are drawn at a time. */
const MORE = 30;

/**
 * Draws the first cards, and further ones when the end of those comes near: the school may have hundreds of books, and
 * few people scroll to the last.
 */
function useNear(count: number) {
  const [drawn, setDrawn] = useState(MORE);
  const row = useRef({ width: 0, content: 0, x: 0 });
  const look = (now: Partial<typeof row.current>) => {
    const { width, content, x } = Object.assign(row.current, now);
    if (width && content && drawn < count && content - x < 3 * width) setDrawn(drawn + MORE);
  };
  return { drawn, look };
}

/**
 * A row of cards or tiles. If it does not fit into the page's column, it scrolls and reaches to the edges of the
 * window.
 */
export function Strip({ gap = 12, inset = THEME.BODY_HORIZONTAL, children }: Props) {
  const room = useColumn().side + inset;
  const cards = Children.toArray(children);
  const { drawn, look } = useNear(cards.length);
  return (
    <SideScroller
      onLayout={({ nativeEvent }) => look({ width: nativeEvent.layout.width })}
      onContentSizeChange={(content) => look({ content })}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={32}
      onScroll={({ nativeEvent }) => look({ x: nativeEvent.contentOffset.x })}
      style={[styles.strip, { marginHorizontal: -room }]}
      contentContainerStyle={[styles.cards, { gap, paddingHorizontal: room }]}
    >
      {cards.slice(0, drawn)}
    </SideScroller>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  // Otherwise the shadows would be cut off.
  cards: { paddingVertical: 4 },
});
