import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Height by width of the announcements' pictures. */
const SHAPE = 34.5 / 65;

/** The heights of the bar and of the blurred picture behind it, and how far the announcements overlap that picture. */
export function useHeader() {
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const bar = 55 + top;
  const isLying = width > height;
  const picture = (SHAPE * Math.min(width, height)) / 2 + bar + 28 + (isLying ? bar + 28 : 0);
  // Limited, since they would be under the bar in a very wide window.
  return { bar, picture, overlap: Math.min(width / 4, picture - bar) };
}
