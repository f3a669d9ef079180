import type { Network } from './types';

export type * from './types';

export const network: Network = {
  isConnected: async () => true,
  watch: () => () => {},
  ipAddress: async () => '192.168.1.20',
  carrier: async () => 'Carrier',
};
