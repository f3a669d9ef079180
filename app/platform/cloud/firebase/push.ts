import type { Push } from '../types';

/** In the browser, topics need a server of the school's own: there is none, so no message comes. */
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
