import type { Release } from '../cloud/types';

/** What the school sent along. It tells what a touch opens. */
export type NotificationData = Readonly<Record<string, string>>;

export interface Notification {
  readonly title: string;
  readonly body: string;
  readonly data: NotificationData;
}

/** Shows one notification at a time: a new one replaces the one before. */
export interface Notifications {
  /** Works also while the app is in the background or closed. */
  show(notification: Notification): Promise<void>;
  clear(): Promise<void>;
  /** The person touched a notification while the app was running. */
  onTouched(hear: (data: NotificationData) => void): Release;
  /** The data of the notification that started the app. It is only given once. */
  launched(): Promise<NotificationData | null>;
}

/** The notification that the app draws itself, where the system shows none. */
export interface Banner {
  current(): Notification | null;
  subscribe(listener: () => void): Release;
  /** `touched` also opens what the notification is about. */
  close(notification: Notification, touched?: boolean): void;
}
