import type { Release } from '../cloud/types';

export interface Network {
  /** Whether the device has a connection at all: the school may still not answer. */
  isConnected(): Promise<boolean>;
  /** Each change from now on. */
  watch(onChange: (connected: boolean) => void): Release;
  /** The device's own IPv4 address; empty where the system does not tell. */
  ipAddress(): Promise<string>;
  /** Whose mobile network it is in; empty where the system does not tell. */
  carrier(): Promise<string>;
}
