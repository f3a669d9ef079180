import type { Haptics } from './types';

export type * from './types';

/** Computers and iPhones can't vibrate in the browser. */
const vibrate = (milliseconds: number) => void globalThis.navigator.vibrate?.(milliseconds);

export const haptics: Haptics = { pulse: () => vibrate(60), vibrate };
