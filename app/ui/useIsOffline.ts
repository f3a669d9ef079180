import { useSyncExternalStore } from 'react';
import { followLine, isLineLost } from '@/services/line';

/** Whether the school can't be reached. */
export const useIsOffline = () => useSyncExternalStore(followLine, isLineLost);
