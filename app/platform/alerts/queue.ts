import type { AlertQueue, OpenAlert, ShowAlert } from './types';

export const cancelButton = ({ buttons }: Pick<OpenAlert, 'buttons'>) =>
  buttons.find(({ style }) => style === 'cancel');

export function createAlertQueue(): { alert: ShowAlert; queue: AlertQueue } {
  let waiting: readonly OpenAlert[] = [];
  let id = 0;
  const listeners = new Set<() => void>();
  const change = (alerts: readonly OpenAlert[]) => {
    waiting = alerts;
    listeners.forEach((listener) => listener());
  };
  return {
    alert(title, text = '', buttons = [], { cancelable = false, until } = {}) {
      const own = { id: id++, title, text, buttons, cancelable };
      change([...waiting, own]);
      until?.addEventListener('abort', () => change(waiting.filter((other) => other !== own)));
    },
    queue: {
      current: () => waiting[0],
      close(alert, button = cancelButton(alert)) {
        // Ignores a second press on an alert that is already fading away.
        if (alert !== waiting[0]) return;
        change(waiting.slice(1));
        button?.onPress?.();
      },
      clear: () => change(waiting.filter((alert) => alert.buttons.length && !cancelButton(alert))),
      subscribe(listener) {
        listeners.add(listener);
        return () => listeners.delete(listener);
      },
    },
  };
}
