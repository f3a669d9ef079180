import type { Brightness } from './types';

export type * from './types';

let current = 0.5;

export const brightness: Brightness = {
  read: async () => current,
  set: async (value) => void (current = value),
};
