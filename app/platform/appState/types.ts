import type { Release } from '../cloud/types';

export type AppState = 'foreground' | 'background';

/** Tells when the app, or in the browser its page, is left and when it comes back. */
export type WatchAppState = (onChange: (state: AppState) => void) => Release;
