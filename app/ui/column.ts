import { useWindowDimensions, type ViewStyle } from 'react-native';

/** Nobody reads wider lines than these. Bars, pages and sheets all stand in this one column. */
export const COLUMN = 720;
export const column: ViewStyle = { width: '100%', maxWidth: COLUMN, alignSelf: 'center' };

/** The column's width, and the free room on each side of it. */
export function useColumn() {
  const { width } = useWindowDimensions();
  const inside = Math.min(width, COLUMN);
  return { column: inside, side: (width - inside) / 2 };
}
