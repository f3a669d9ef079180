import { AppState } from 'react-native';
import type { WatchAppState } from './types';

export type * from './types';

export const watchAppState: WatchAppState = (onChange) => {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === 'active') onChange('foreground');
    if (state === 'background') onChange('background');
  });
  return () => subscription.remove();
};
