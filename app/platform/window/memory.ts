/*
 * Gives fixed window values, a portrait window of 390 by 844 without a notch, and measures
 * nothing.
 */
import type { WindowSize } from './types';

export const windowAtStart: WindowSize = { width: 390, height: 844 };

export const hasNotch = false;
