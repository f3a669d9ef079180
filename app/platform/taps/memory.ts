/*
 * Does nothing about taps: none is watched, and none is caught.
 */
import type { CatchSecondTap, TapWatcher } from './types';

export const catchSecondTap: CatchSecondTap = () => {};
export const tapWatcher: TapWatcher = {};
