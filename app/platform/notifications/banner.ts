import type { Banner, Notification, NotificationData } from './types';

type Hear = (data: NotificationData) => void;

/** Called when a notification is touched, be it the system's or the app's own banner. */
const hearers = new Set<Hear>();

export const isHeard = () => hearers.size > 0;
export const tellTouch: Hear = (data) => hearers.forEach((hear) => hear(data));
export function onTouched(hear: Hear) {
  const own: Hear = (data) => hear(data);
  hearers.add(own);
  return () => void hearers.delete(own);
}

let shown: Notification | null = null;
const drawers = new Set<() => void>();

export function showBanner(notification: Notification | null) {
  shown = notification;
  drawers.forEach((draw) => draw());
}

export const banner: Banner = {
  current: () => shown,
  subscribe(draw) {
    drawers.add(draw);
    return () => void drawers.delete(draw);
  },
  close(notification, isTouched = false) {
    // Ignores a second touch on a banner that is already closing.
    if (notification !== shown) return;
    showBanner(null);
    if (isTouched) tellTouch(notification.data);
  },
};
