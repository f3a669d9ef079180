import type { NotificationResponse } from 'expo-notifications';
import { AppState, Platform } from 'react-native';
import { banner, isHeard, onTouched, showBanner, tellTouch } from './banner';
import type { NotificationData, Notifications } from './types';

export type * from './types';
export { banner };

type Library = typeof import('expo-notifications');

/** Name of the Android channel, and id of the one notification that the app shows. */
const GENERAL = 'KVT_CLASSROOM_GENERAL';

/** Notifications of push messages pass here too, but `cloud.push` already tells of those. */
const isOurs = ({ request }: NotificationResponse['notification']) => request.identifier === GENERAL;
const touchedData = (response: NotificationResponse | null) =>
  response && isOurs(response.notification)
    ? (response.notification.request.content.data as NotificationData | null)
    : null;

let launch: NotificationData | null = null;

function prepare(library: Library): Library {
  library.setNotificationHandler({
    async handleNotification(notification) {
      const shows = isOurs(notification);
      return { shouldShowBanner: shows, shouldShowList: shows, shouldPlaySound: shows, shouldSetBadge: false };
    },
  });
  launch = touchedData(library.getLastNotificationResponse());
  library.clearLastNotificationResponse();
  library.addNotificationResponseReceivedListener((response) => {
    const data = touchedData(response);
    // The system may start the app in the background for a message, without a page that could react. The touch is kept
    // for it.
    if (data && !isHeard()) launch = data;
    else if (data) tellTouch(data);
  });
  return library;
}

/** Firebase's library answers an iPhone that nothing is to be shown while the app is open. */
const isSilenced = () => Platform.OS === 'ios' && AppState.currentState !== 'background';

let loading: Promise<Library | null> | undefined;
/** Null where the library is not built in: in Expo Go it throws. */
const load = () => (loading ??= import('expo-notifications').then(prepare).catch(() => null));

export const notifications: Notifications = {
  async show(notification) {
    const library = await load();
    if (!library || isSilenced()) return showBanner(notification);
    const { AndroidImportance, scheduleNotificationAsync, setNotificationChannelAsync } = library;
    await setNotificationChannelAsync(GENERAL, { name: `${GENERAL} Channel`, importance: AndroidImportance.MAX });
    const { title, body, data } = notification;
    await scheduleNotificationAsync({
      identifier: GENERAL,
      content: { title, body, data, sound: true },
      trigger: { channelId: GENERAL },
    });
  },
  async clear() {
    showBanner(null);
    await (await load())?.dismissNotificationAsync(GENERAL);
  },
  onTouched(hear) {
    void load();
    return onTouched(hear);
  },
  async launched() {
    await load();
    const data = launch;
    launch = null;
    return data;
  },
};
