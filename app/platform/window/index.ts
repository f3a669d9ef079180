import { Dimensions, I18nManager, Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { WindowSize } from './types';

// Neither of the app's languages is written from right to left, whatever the device speaks.
I18nManager.allowRTL(false);

export const windowAtStart: WindowSize = Dimensions.get('window');

const STATUS_BAR = 20;

/** Whether this is an iPhone whose status bar is higher than a line, since the camera stands in it. */
export const hasNotch =
  Platform.OS === 'ios' && !Platform.isPad && (initialWindowMetrics?.insets.top ?? 0) > STATUS_BAR;
