import type { Release } from '../cloud/types';

export type AppState = 'foreground' | 'background';

/** Tells when the app leaves the front and when it comes back, in the browser the page. */
export type WatchAppState = (onChange: (state: AppState) => void) => Release;
