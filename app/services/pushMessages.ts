import { cloud, type PushMessage } from '@/platform/cloud';
import { notifications } from '@/platform/notifications';
import { getPushToken, setPushToken } from './appStorage';
import { logFailure } from '@/foundation/log';
import { SCHOOL } from '@/foundation/schoolFlavours';

/**
 * What the school sends along with a message. A touch opens the link, or without one the feed item with this type and
 * key.
 */
export interface PushMessageData {
  readonly title?: string;
  readonly body?: string;
  readonly link?: string;
  readonly type?: string;
  readonly key?: string;
}

/** The token by which the push service knows this device. */
export async function getToken(): Promise<string | null> {
  const known = await getPushToken();
  if (known) return known;
  const token = await cloud.push.token();
  if (token) await setPushToken(token);
  return token || null;
}

/** Asks for permission to notify, unless the person has already answered. */
export const initialMessaging = async () => ((await cloud.push.askPermission()) ? getToken() : null);

export function showMessage({ notification, data = {} }: PushMessage) {
  const title = data.title || notification?.title || SCHOOL.name;
  const body = data.body || notification?.body || '';
  notifications.show({ title, body, data }).catch((error) => logFailure('notification', error));
}

/**
 * For messages that arrive while the app is in the background. The system itself shows those that have a notification.
 */
export function backgroundMessageTask(message: PushMessage) {
  if (!message.notification) showMessage(message);
}
