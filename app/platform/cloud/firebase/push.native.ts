import type { RemoteMessage } from '@react-native-firebase/messaging';
import { PermissionsAndroid, Platform } from 'react-native';
import type { Push, PushMessage } from '../types';
import { lazily, listen } from './lazily';

const ANDROID_THAT_ASKS = 33;

const toMessage = ({ notification, data = {} }: RemoteMessage): PushMessage => ({
  notification: notification && { title: notification.title, body: notification.body },
  data: Object.fromEntries(Object.entries(data).map(([name, value]) => [name, String(value)])),
});

export function createPush(): Push {
  const withSdk = lazily(async () => {
    const sdk = await import('@react-native-firebase/messaging');
    return { ...sdk, messaging: sdk.getMessaging() };
  });

  return {
    askPermission: () =>
      withSdk(async ({ messaging, requestPermission, AuthorizationStatus }) => {
        if (Platform.OS === 'android' && Platform.Version >= ANDROID_THAT_ASKS) {
          const { POST_NOTIFICATIONS } = PermissionsAndroid.PERMISSIONS;
          return (await PermissionsAndroid.request(POST_NOTIFICATIONS)) === PermissionsAndroid.RESULTS.GRANTED;
        }
        return (await requestPermission(messaging)) >= AuthorizationStatus.AUTHORIZED;
      }),
    token: () => withSdk(({ messaging, getToken }) => getToken(messaging)),
    subscribe: (topic) => withSdk(({ messaging, subscribeToTopic }) => subscribeToTopic(messaging, topic)),
    unsubscribe: (topic) => withSdk(({ messaging, unsubscribeFromTopic }) => unsubscribeFromTopic(messaging, topic)),
    // A new token has no subscriptions.
    deleteIdentity: () => withSdk(({ messaging, deleteToken }) => deleteToken(messaging)),
    onMessage: (hear) =>
      listen(withSdk, ({ messaging, onMessage }) => onMessage(messaging, (message) => hear(toMessage(message)))),
    onBackgroundMessage: (hear) =>
      void withSdk(({ messaging, setBackgroundMessageHandler }) =>
        setBackgroundMessageHandler(messaging, async (message) => hear(toMessage(message))),
      ).catch(() => {}),
    onOpened: (hear) =>
      listen(withSdk, ({ messaging, onNotificationOpenedApp }) =>
        onNotificationOpenedApp(messaging, (message) => hear(toMessage(message))),
      ),
    launchMessage: () =>
      withSdk(async ({ messaging, getInitialNotification }) => {
        const message = await getInitialNotification(messaging);
        return message && toMessage(message);
      }),
  };
}
