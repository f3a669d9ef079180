import type { Release } from '../cloud/types';

export interface Network {
  /** Whether the device has any connection. The school may still not answer. */
  isConnected(): Promise<boolean>;
  /** Tells each change from now on. */
  watch(onChange: (connected: boolean) => void): Release;
  /** The device's own IPv4 address; empty where the system does not tell. */
  ipAddress(): Promise<string>;
  /** The name of its mobile network; empty where the system does not tell. */
  carrier(): Promise<string>;
}
