import type { Network } from './types';

export type * from './types';

export const network: Network = {
  isConnected: async () => navigator.onLine,
  watch(onChange) {
    const tell = () => onChange(navigator.onLine);
    window.addEventListener('online', tell);
    window.addEventListener('offline', tell);
    return () => {
      window.removeEventListener('online', tell);
      window.removeEventListener('offline', tell);
    };
  },
  ipAddress: async () => '',
  carrier: async () => '',
};
