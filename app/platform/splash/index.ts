import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import type { HideSplash } from './types';

/** Nobody looks at the picture for longer, whatever the first page is and whether it ever comes. */
const PATIENCE = 5000;

// By itself the system takes it away at the first thing drawn, which is an empty page. Where it can't be held, it does.
preventAutoHideAsync().catch(() => {});
setTimeout(hide, PATIENCE);

export const hideSplash: HideSplash = hide;
