import { makeAutoObservable } from 'mobx';
import {
  clearTopics,
  forgetFormerAccount,
  getTopics,
  isFormerAccountNoted,
  noteFormerAccount,
  setTopics,
} from '@/services/appStorage';
import { logFailure, quietly } from '@/foundation/log';
import { initialMessaging, type PushMessageData, showMessage } from '@/services/pushMessages';
import type { Keyed } from '@/foundation/records';
import { appAnnouncementRef, appEventRef, appNewsRef, appOnlyNotificationRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { openLink } from '@/platform/links';
import { notifications } from '@/platform/notifications';
import { Watchers } from '../base/actions';

export const GENERAL_TOPIC = 'KVT_CLASSROOM_GENERAL_TEST';

/** Where the announcement or news that a message speaks of is stored, by the message's `type`. */
const feeds = new Map([
  ['ANNOUNCEMENT', appAnnouncementRef],
  ['EVENT', appEventRef],
  ['NEWS', appNewsRef],
  ['ANNOUNCEMENT_ONLY', appOnlyNotificationRef],
]);

/** Push messages to this device. */
export class MessagingStore {
  readonly watchers = new Watchers();
  /** Topics that this device will follow as soon as it gets no more messages for a former account. */
  readonly topics = new Set<string>();
  private ending: Promise<boolean> | null = null;

  // No page reads these
  fcmToken: string | null = null;
  messageListener: Release | null = null;
  notificationOpenedListener: Release | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  async checkPermission() {
    try {
      this.fcmToken = await initialMessaging();
    } catch (error) {
      logFailure('push permission', error);
    }
  }

  /** Shows push messages while the app is open, and opens those that are touched. Called at each start. */
  async initialNotification(navigation: Navigation) {
    this.followSchool();
    const open = (data: PushMessageData = {}) => {
      if (data.link) void openLink(data.link);
      else this.navigationToScreen(data, navigation);
    };
    this.notificationOpenedListener = this.watchers.hold('touches', () => {
      const releases = [notifications.onTouched(open), cloud.push.onOpened(({ data }) => open(data))];
      return () => releases.forEach((release) => release());
    });
    this.messageListener = this.watchers.hold('messages', () => cloud.push.onMessage(showMessage));

    // Opens links only. A page would be closed again by the main tabs, which open once the account is known.
    try {
      const launch = (await cloud.push.launchMessage())?.data ?? (await notifications.launched());
      if (launch?.link) void openLink(launch.link);
    } catch (error) {
      logFailure('launch message', error);
    }
  }

  navigationToScreen({ type, key }: Pick<PushMessageData, 'type' | 'key'>, navigation: Navigation) {
    const feed = feeds.get(type ?? '');
    if (feed && key) navigation.navigate('VIEW_ANNOUNCEMENT', { docRef: documentIn(feed(), key) });
  }

  /** Follows the topics of these records, and remembers them under `name`. */
  subscribeTopics(name: string, records: readonly Keyed[]) {
    const topics = records.map(({ key }) => key);
    void setTopics(name, topics);
    topics.forEach(this.follow);
  }

  async unSubscribeTopics(name: string) {
    const topics = await getTopics(name).catch(() => []);
    topics.forEach(this.unfollow);
  }

  followSchool() {
    for (const topic of [GENERAL_TOPIC, SCHOOL.key]) this.follow(topic);
  }

  async follow(topic: string) {
    this.topics.add(topic);
    if (!(await this.endFormerAccount())) return;
    for (const next of this.topics) quietly('topic', cloud.push.subscribe(next));
    this.topics.clear();
  }

  unfollow(topic: string) {
    this.topics.delete(topic);
    quietly('topic', cloud.push.unsubscribe(topic));
  }

  /** After a sign-out: no more messages for that person may reach this device. */
  async forgetDevice() {
    this.topics.clear();
    quietly('notification', notifications.clear());
    await clearTopics();
    await noteFormerAccount();
    this.followSchool();
  }

  /** False when it failed. It is tried again with the next topic, at the latest at the next start. */
  private endFormerAccount(): Promise<boolean> {
    const end = async () => {
      try {
        if (await isFormerAccountNoted()) {
          await cloud.push.deleteIdentity();
          await forgetFormerAccount();
        }
        return true;
      } catch (error) {
        logFailure('push identity', error);
        return false;
      } finally {
        this.ending = null;
      }
    };
    return (this.ending ??= end());
  }
}
