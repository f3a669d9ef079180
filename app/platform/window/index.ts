import { Dimensions, I18nManager, Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { WindowSize } from './types';

// Otherwise the layout would be mirrored on devices set to a right-to-left language, which the app does not have.
I18nManager.allowRTL(false);

export const windowAtStart: WindowSize = Dimensions.get('window');

const STATUS_BAR = 20;

/** Whether this is an iPhone with a high status bar, which holds the camera. */
export const hasNotch =
  Platform.OS === 'ios' && !Platform.isPad && (initialWindowMetrics?.insets.top ?? 0) > STATUS_BAR;
