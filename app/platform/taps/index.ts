import type { CatchSecondTap } from './types';

/** On phones pages and windows move in, and take no touches until they stand. */
export const catchSecondTap: CatchSecondTap = () => {};
