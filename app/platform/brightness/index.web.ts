import type { Brightness } from './types';

export type * from './types';

let current = 1;

/** A page can't change the brightness of the screen, so it darkens itself, but never to black. */
export const brightness: Brightness = {
  read: async () => current,
  async set(value) {
    current = Math.min(Math.max(value, 0), 1);
    document.documentElement.style.filter = current < 1 ? `brightness(${0.3 + 0.7 * current})` : '';
  },
};
