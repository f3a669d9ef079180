import { InteractionManager, Platform } from 'react-native';
import type { WhenIdle } from './types';

// Lists draw further rows in idle time. Browsers grant none while a person scrolls, so without a deadline the list
// would seem to end after its first rows. This has to be set before the first list waits.
if (Platform.OS === 'web') InteractionManager.setDeadline(30);

const PAUSE = 100;
const LONGEST = 3000;

/** Safari has no `requestIdleCallback`. There, a timer that is not late shows that nothing else is running. */
function whenPunctual(act: () => void, end = performance.now() + LONGEST) {
  const due = performance.now() + PAUSE;
  setTimeout(() => {
    const now = performance.now();
    if (now - due < PAUSE / 2 || now > end) act();
    else whenPunctual(act, end);
  }, PAUSE);
}

export const whenIdle: WhenIdle = (act) => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(act, { timeout: LONGEST });
  else whenPunctual(act);
};
