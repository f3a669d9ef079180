import { makeAutoObservable } from 'mobx';
import {
  clearTopics,
  forgetFormerAccount,
  getTopics,
  isFormerAccountNoted,
  noteFormerAccount,
  setTopics,
} from '@/services/appStorage';
import { logFailure } from '@/foundation/log';
import { initialMessaging, type PushMessageData, showMessage } from '@/services/pushMessages';
import type { Keyed } from '@/foundation/records';
import { appAnnouncementRef, appEventRef, appNewsRef, appOnlyNotificationRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { openLink } from '@/platform/links';
import { notifications } from '@/platform/notifications';
import { Watchers } from './actions';

const GENERAL_TOPIC = 'KVT_CLASSROOM_GENERAL_TEST';

/** Where the feed items are that a message can speak of, by its `type`. */
const feeds = new Map([
  ['ANNOUNCEMENT', appAnnouncementRef],
  ['EVENT', appEventRef],
  ['NEWS', appNewsRef],
  ['ANNOUNCEMENT_ONLY', appOnlyNotificationRef],
]);

const quietly = (what: string, work: Promise<unknown>) => void work.catch((error) => logFailure(what, error));

/** What the school pushes to this device. */
export class MessagingStore {
  fcmToken: string | null = null;
  messageListener: Release | null = null;
  notificationOpenedListener: Release | null = null;

  readonly watchers = new Watchers();
  /** To follow as soon as nothing comes for a former account any more. */
  readonly topics = new Set<string>();
  private ending: Promise<boolean> | null = null;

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

  /** Shows what the school sends while the app is open, and opens what is touched. Each start calls it anew. */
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

    try {
      const launch = (await cloud.push.launchMessage())?.data ?? (await notifications.launched());
      if (launch?.link) void openLink(launch.link);
    } catch (error) {
      logFailure('launch message', error);
    }
  }

  stopListener() {
    this.watchers.releaseAll();
    this.unfollow(GENERAL_TOPIC);
  }

  navigationToScreen({ type, key }: Pick<PushMessageData, 'type' | 'key'>, navigation: Navigation) {
    const feed = feeds.get(type ?? '');
    if (feed && key) navigation.navigate('VIEW_ANNOUNCEMENT', { docRef: documentIn(feed(), key) });
  }

  /** Follows each of these, and remembers under the name which they were. */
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

  /** After a sign-out, nothing that was meant for the person comes to this device any more. */
  async forgetDevice() {
    this.topics.clear();
    quietly('notification', notifications.clear());
    await clearTopics();
    await noteFormerAccount();
    this.followSchool();
  }

  /** False while it fails: whatever this device is to follow next tries again, at the latest after the next start. */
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
