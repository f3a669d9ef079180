import { useWindowDimensions, type ViewStyle } from 'react-native';

/** Longer lines are hard to read. Bars, pages and sheets all use this width. */
export const COLUMN = 720;
export const column: ViewStyle = { width: '100%', maxWidth: COLUMN, alignSelf: 'center' };

/** The width of the column, and the space on each side of it. */
export function useColumn() {
  const { width } = useWindowDimensions();
  const inside = Math.min(width, COLUMN);
  return { column: inside, side: (width - inside) / 2 };
}
