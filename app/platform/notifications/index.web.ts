import { banner, onTouched, showBanner, tellTouch } from './banner';
import type { Notification as Message, Notifications } from './types';

export type * from './types';
export { banner };

/** A notification with the same tag replaces the one before. */
const TAG = 'KVT_CLASSROOM_GENERAL';
let shown: Notification | undefined;

/** Shows it by the system. False where the person has not allowed that, and in browsers on phones, which can't. */
function showBySystem({ title, body, data }: Message): boolean {
  if (globalThis.Notification?.permission !== 'granted') return false;
  try {
    const own = new Notification(title, { body, tag: TAG });
    own.onclick = () => {
      own.close();
      globalThis.focus();
      tellTouch(data);
    };
    shown = own;
    return true;
  } catch {
    return false;
  }
}

export const notifications: Notifications = {
  async show(message) {
    if (!showBySystem(message)) showBanner(message);
  },
  async clear() {
    shown?.close();
    showBanner(null);
  },
  onTouched,
  launched: async () => null,
};
