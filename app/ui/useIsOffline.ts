import { useSyncExternalStore } from 'react';
import { followLine, isLineLost } from '@/services/line';

/** Whether the line to the school is lost. All pages learn it at the same moment. */
export const useIsOffline = () => useSyncExternalStore(followLine, isLineLost);
