import { makeAutoObservable } from 'mobx';
import APP_CONSTANTS from '@/foundation/appConfig';
import type { Identified } from '@/foundation/commonUtils';
import type { SchoolNotification } from '@/foundation/records';
import { notificationsDataRef } from '@/foundation/refs/cloudRefs';
import type { Query, Release } from '@/platform/cloud';
import { Watchers } from '../base/actions';
import { busyUntilKnown, type Watched, watchList } from '../base/reads';

/** Notifications of the kinds up to this one are about a class. */
const LAST_OF_CLASS = 14;

const ofSchool = (): Query<SchoolNotification> => ({
  ...notificationsDataRef(),
  where: [['notification_type.key', '>', LAST_OF_CLASS]],
  orderBy: [
    ['notification_type.key', 'desc'],
    ['create_date', 'desc'],
  ],
  limit: APP_CONSTANTS.APP_NOTIFICATION_LIMIT,
});

/** The latest notifications that the school sent to everybody. */
export class NotificationStore {
  /** Sorted by kind, then by time. */
  data: readonly Identified<SchoolNotification>[] = [];

  readonly watchers = new Watchers();

  // No page reads these
  loading = false;
  unsubscribeAppNotification: Release | null = null;

  constructor() {
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  fetchAppNotification(): Watched {
    const list = watchList(this.watchers, 'notifications', ofSchool(), (found) => {
      this.data = found;
    });
    this.unsubscribeAppNotification = list.release;
    return busyUntilKnown(this, 'loading', list);
  }
}
