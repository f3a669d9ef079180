import { Dimensions, I18nManager } from 'react-native';
import type { WindowSize } from './types';

// Neither of the app's languages is written from right to left, whatever the device speaks.
I18nManager.allowRTL(false);

export const windowAtStart: WindowSize = Dimensions.get('window');
