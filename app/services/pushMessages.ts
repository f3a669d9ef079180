import { cloud, type PushMessage } from '@/platform/cloud';
import { notifications } from '@/platform/notifications';
import { getPushToken, setPushToken } from './appStorage';
import { logFailure } from '@/foundation/log';
import { SCHOOL } from '@/foundation/schoolFlavours';

/** What the school sends along with a message. A touch opens the link, else the feed item of this type and key. */
export interface PushMessageData {
  readonly title?: string;
  readonly body?: string;
  readonly link?: string;
  readonly type?: string;
  readonly key?: string;
}

/** By this the push service knows the device. */
export async function getToken(): Promise<string | null> {
  const known = await getPushToken();
  if (known) return known;
  const token = await cloud.push.token();
  if (token) await setPushToken(token);
  return token || null;
}

/** Asks the person whether the app may notify them, if nobody has yet. */
export const initialMessaging = async () => ((await cloud.push.askPermission()) ? getToken() : null);

export function showMessage({ notification, data = {} }: PushMessage) {
  const title = data.title || notification?.title || SCHOOL.name;
  const body = data.body || notification?.body || '';
  notifications.show({ title, body, data }).catch((error) => logFailure('notification', error));
}

/** For what comes while the app is not in front. Messages with a notification of their own the system shows itself. */
export function backgroundMessageTask(message: PushMessage) {
  if (!message.notification) showMessage(message);
}
