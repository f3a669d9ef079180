import { getCarrierNameAsync } from 'expo-cellular';
import { addNetworkStateListener, getIpAddressAsync, getNetworkStateAsync } from 'expo-network';
import type { Network } from './types';

export type * from './types';

export const network: Network = {
  isConnected: async () => (await getNetworkStateAsync()).isConnected ?? true,
  watch(onChange) {
    let last: boolean | undefined;
    const subscription = addNetworkStateListener(({ isConnected = true }) => {
      if (isConnected !== last) onChange((last = isConnected));
    });
    return () => subscription.remove();
  },
  ipAddress: () => getIpAddressAsync().catch(() => ''),
  carrier: async () => (await getCarrierNameAsync().catch(() => null)) ?? '',
};
