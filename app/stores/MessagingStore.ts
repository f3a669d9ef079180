import { makeAutoObservable } from 'mobx';
import { getTopics, setTopics } from '@/foundation/appStorage';
import type { Keyed } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { cloud } from '@/platform/cloud';
import { logFailure } from '@/foundation/log';
import type { Stores } from './registry';

const GENERAL_TOPIC = 'KVT_CLASSROOM_GENERAL_TEST';

/** What the school pushes to this device. */
export class MessagingStore {
  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  async checkPermission() {
    await cloud.push.askPermission().catch((error) => logFailure('push permission', error));
  }

  initialNotification(_navigation: Navigation) {
    this.followSchool();
  }

  followSchool() {
    for (const topic of [GENERAL_TOPIC, SCHOOL.key]) this.follow(topic);
  }

  /** After a sign-out, nothing that was meant for the person comes to this device any more. */
  async forgetDevice() {
    await cloud.push.deleteIdentity().catch((error) => logFailure('push identity', error));
    this.followSchool();
  }

  /** Follows each of these, and remembers under the name which they were. */
  subscribeTopics(name: string, records: readonly Keyed[]) {
    const topics = records.map(({ key }) => key);
    void setTopics(name, topics);
    topics.forEach(this.follow);
  }

  async unSubscribeTopics(name: string) {
    const topics = await getTopics(name).catch(() => []);
    for (const topic of topics) void cloud.push.unsubscribe(topic).catch((error) => logFailure('topic', error));
  }

  follow(topic: string) {
    void cloud.push.subscribe(topic).catch((error) => logFailure('topic', error));
  }
}
