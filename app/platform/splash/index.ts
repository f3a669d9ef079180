import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import type { HideSplash } from './types';

/** Milliseconds after which the start picture goes in any case, even when no page ever comes. */
const PATIENCE = 5000;

// Otherwise the system would hide the start picture at the first thing drawn, which is an empty page.
preventAutoHideAsync().catch(() => {});
setTimeout(hide, PATIENCE);

export const hideSplash: HideSplash = hide;
