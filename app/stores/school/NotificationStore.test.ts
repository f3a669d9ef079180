import { SCHOOL } from '@/foundation/schoolFlavours';
import { NotificationStore } from './NotificationStore';
import { put, until } from '../testKit';

const notification = (kind: number, day: number) => ({
  [`stores/${SCHOOL.key}/notifications/${kind}-${day}`]: {
    notification_type: { key: kind, text: 'EVENT' },
    create_date: new Date(2026, 0, day),
  },
});

test('the school’s notifications come by kind and then by date, as they are written', async () => {
  await put({ ...notification(14, 9), ...notification(15, 8), ...notification(16, 1), ...notification(16, 2) });
  const store = new NotificationStore();
  const ids = () => store.data.map((one) => (one as { id?: string }).id);
  const known = store.fetchAppNotification();
  expect(store.loading).toBe(true);
  await known;
  expect(ids()).toEqual(['16-2', '16-1', '15-8']);

  await put(notification(17, 1));
  await until(() => store.data.length === 4);
  expect(ids()[0]).toBe('17-1');

  store.unsubscribeAppNotification?.();
  await put(notification(19, 1));
  expect(store.data).toHaveLength(4);
});
