import type { AppState, WatchAppState } from './types';

export type * from './types';

const watchers = new Set<(state: AppState) => void>();

export const watchAppState: WatchAppState = (onChange) => {
  const watcher = (state: AppState) => onChange(state);
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
};

/** Puts the app into the background or back, as a person does with the home button. */
export const putApp = (state: AppState) => watchers.forEach((hear) => hear(state));
