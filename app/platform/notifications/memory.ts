import { banner, onTouched, showBanner } from './banner';
import type { Notifications } from './types';

export type * from './types';
export { banner };

export const notifications: Notifications = {
  show: async (notification) => showBanner(notification),
  clear: async () => showBanner(null),
  onTouched,
  launched: async () => null,
};
