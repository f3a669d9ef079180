import { InteractionManager, Platform } from 'react-native';
import type { WhenIdle } from './types';

// Lists draw further rows in idle time. Browsers grant none while a person scrolls, so without a deadline the list
// would seem to end after its first rows. This has to be set before the first list waits.
if (Platform.OS === 'web') InteractionManager.setDeadline(30);

/** Not every browser has `requestIdleCallback`: there a second later is near enough. */
export const whenIdle: WhenIdle = (act) => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(act, { timeout: 3000 });
  else setTimeout(act, 1000);
};
