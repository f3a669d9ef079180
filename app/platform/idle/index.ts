import type { WhenIdle } from './types';

/** Not every browser knows idle time; a second after the last work is near enough. */
export const whenIdle: WhenIdle = (act) => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(act, { timeout: 3000 });
  else setTimeout(act, 1000);
};
