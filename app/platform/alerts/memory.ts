import { createAlertQueue } from './queue';
import type { OpenAlert, ShowAlert } from './types';

export type * from './types';

const { alert: show, queue } = createAlertQueue();

/** Every alert that was shown, the oldest first. */
export const shownAlerts: Pick<OpenAlert, 'title' | 'text'>[] = [];

export const alertQueue = queue;
export const alert: ShowAlert = (title, text = '', ...rest) => {
  shownAlerts.push({ title, text });
  show(title, text, ...rest);
};

/** Presses a button of the open alert. Without a name, the only one that it has. */
export function pressAlert(name?: string) {
  const open = queue.current();
  const button = open?.buttons.find(({ text }) => text === name);
  if (!open || (name && !button)) throw new Error(`No alert offers “${name}”. Open: ${open?.title ?? 'none'}`);
  queue.close(open, button ?? open.buttons[0]);
}

/** Forgets all alerts, between two tests. */
export function clearAlerts() {
  shownAlerts.length = 0;
  for (let open = queue.current(); open; open = queue.current()) queue.close(open, { text: '' });
}
