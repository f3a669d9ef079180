import type { CatchSecondTap } from './types';

/** Phones animate new pages and windows, and these take no touches until they stand still. */
export const catchSecondTap: CatchSecondTap = () => {};
