import type { Haptics } from './types';

export type * from './types';

export const haptics: Haptics = { pulse() {}, vibrate() {} };
