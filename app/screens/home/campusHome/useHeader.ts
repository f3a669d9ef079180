import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Of the announcements' pictures: height to width. */
const SHAPE = 34.5 / 65;

/** How high the bar is, the blurred picture behind it, and how far the announcements reach up into that. */
export function useHeader() {
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const bar = 55 + top;
  const isLying = width > height;
  const picture = (SHAPE * Math.min(width, height)) / 2 + bar + 28 + (isLying ? bar + 28 : 0);
  // In a very wide window they would lie under the bar.
  return { bar, picture, overlap: Math.min(width / 4, picture - bar) };
}
