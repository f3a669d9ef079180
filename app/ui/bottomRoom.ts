import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useContext } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The height of the tab bar, which lies over the bottom of the main tabs' pages. */
export const TAB_BAR = 72;

/** The height at the bottom of a page that is covered. */
export function useBottomRoom() {
  const { bottom } = useSafeAreaInsets();
  const inTabs = useContext(BottomTabBarHeightContext) !== undefined;
  return bottom + (inTabs ? TAB_BAR : 0);
}
