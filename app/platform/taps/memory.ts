import type { CatchSecondTap } from './types';

export const catchSecondTap: CatchSecondTap = () => {};
