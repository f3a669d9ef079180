import type { Release } from '../cloud/types';

/** What the school sent along: what a touch opens. */
export type NotificationData = Readonly<Record<string, string>>;

export interface Notification {
  readonly title: string;
  readonly body: string;
  readonly data: NotificationData;
}

/** One notification at a time: a new one takes the place of the one before. */
export interface Notifications {
  /** Also while the app is in the background or closed. */
  show(notification: Notification): Promise<void>;
  clear(): Promise<void>;
  /** Somebody touched one while the app was running. */
  onTouched(hear: (data: NotificationData) => void): Release;
  /** What the touch that started the app was for. It is told once. */
  launched(): Promise<NotificationData | null>;
}

/** The notification that the app draws itself, where the system shows none. */
export interface Banner {
  current(): Notification | null;
  subscribe(listener: () => void): Release;
  /** With `touched` it is opened, otherwise it only goes away. */
  close(notification: Notification, touched?: boolean): void;
}
