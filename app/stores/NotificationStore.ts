import { makeAutoObservable } from 'mobx';
import APP_CONSTANTS from '@/foundation/appConfig';
import { type Identified, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { SchoolNotification } from '@/foundation/records';
import { notificationsDataRef } from '@/foundation/refs/cloudRefs';
import { cloud, type Query, type Release } from '@/platform/cloud';

/** Kinds up to this one are about a class. */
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

/** What the school has told everybody lately. */
export class NotificationStore {
  loading = false;
  /** Sorted by kind first. */
  data: readonly Identified<SchoolNotification>[] = [];
  /** Why there is nothing to show. */
  problem: 'failed' | 'offline' | null = null;
  unsubscribeAppNotification: Release | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  fetchAppNotification() {
    const settle = (problem: NotificationStore['problem']) => {
      this.loading = false;
      this.problem = problem;
    };
    this.loading = true;
    this.unsubscribeAppNotification?.();
    this.unsubscribeAppNotification = cloud.watchQuery(
      ofSchool(),
      (answer) => {
        if (answer.fromCache && !answer.documents.length) return settle('offline');
        this.data = pushToArray(answer);
        settle(null);
      },
      (error) => {
        logFailure('notifications', error);
        settle('failed');
      },
    );
  }
}
