import type { Push } from '../types';

/** In the browser, subscribing to topics takes a server of the school's own. There is none, so no message comes. */
export const createPush = (): Push => ({
  askPermission: async () => false,
  token: async () => '',
  subscribe: async () => {},
  unsubscribe: async () => {},
  deleteIdentity: async () => {},
  onMessage: () => () => {},
  onBackgroundMessage: () => {},
  onOpened: () => () => {},
  launchMessage: async () => null,
});
