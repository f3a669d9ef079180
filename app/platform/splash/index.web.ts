/*
 * Gives browsers a `hideSplash` that does nothing, so callers need not ask where they run.
 */
import type { HideSplash } from './types';

export const hideSplash: HideSplash = () => {};
