import { SCHOOL } from '@/foundation/schoolFlavours';
import { cloud } from '@/platform/cloud/memory';
import { NotificationStore } from './NotificationStore';
import { put, until } from './testing';

const notification = (kind: number, day: number) => ({
  [`stores/${SCHOOL.key}/notifications/${kind}-${day}`]: {
    notification_type: { key: kind, text: 'EVENT' },
    create_date: new Date(2026, 0, day),
  },
});

test('a device that knows nothing yet says that it has no connection', async () => {
  await cloud.setLine(false);
  const store = new NotificationStore();
  store.fetchAppNotification();
  await until(() => !store.loading);
  expect(store.problem).toBe('offline');
  await cloud.setLine(true);
  await until(() => store.problem === null);
  store.unsubscribeAppNotification?.();
});

test('the school’s notifications come by kind and then by date, as they are written', async () => {
  await put({ ...notification(14, 9), ...notification(15, 8), ...notification(16, 1), ...notification(16, 2) });
  const store = new NotificationStore();
  const ids = () => store.data.map((one) => (one as { id?: string }).id);
  store.fetchAppNotification();
  expect(store.loading).toBe(true);
  await until(() => !store.loading);
  expect(ids()).toEqual(['16-2', '16-1', '15-8']);

  await put(notification(17, 1));
  await until(() => store.data.length === 4);
  expect(ids()[0]).toBe('17-1');

  store.unsubscribeAppNotification?.();
  await put(notification(19, 1));
  expect(store.data).toHaveLength(4);
});
