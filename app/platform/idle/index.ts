import { InteractionManager, Platform } from 'react-native';
import type { WhenIdle } from './types';

// Lists wait for idle time to draw further rows. A browser grants none while somebody scrolls, so they would end with their
// first ones. This has to stand before the first list waits.
if (Platform.OS === 'web') InteractionManager.setDeadline(30);

/** Not every browser knows idle time; a second after the last work is near enough. */
export const whenIdle: WhenIdle = (act) => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(act, { timeout: 3000 });
  else setTimeout(act, 1000);
};
