// No page uses this.
import { GENERAL_TOPIC, type MessagingStore } from './MessagingStore';

export function stopListener(messaging: MessagingStore) {
  messaging.watchers.releaseAll();
  messaging.unfollow(GENERAL_TOPIC);
}
