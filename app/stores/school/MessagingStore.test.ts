/*
 * Plays push messages through an in-memory cloud and reads the banner that a person would see.
 * `start` brings a store to the point where it hears the school's topic, and the tests then send,
 * touch or sign out. Stores from earlier tests would go on listening, which is why most tests end
 * with `stopListener`.
 */
import { getPushToken, getTopics } from '@/services/appStorage';
import { backgroundMessageTask } from '@/services/pushMessages';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { cloud, type PushMessage, school } from '@/platform/cloud/memory';
import { openedLinks } from '@/platform/links/memory';
import { banner } from '@/platform/notifications/memory';
import { MessagingStore } from './MessagingStore';
import { createNavigation, until } from '../testKit';
import { stopListener } from './unused';

/** Sends a message to the topic and returns what a person sees of it. */
async function receive(topic: string, message: PushMessage) {
  // An old banner is closed first, so whatever is found afterwards comes from this message.
  banner.close(banner.current()!);
  school.push(topic, message);
  // Leaves the message time to arrive. A message that nobody hears gives no event to wait for, so
  // the wait has to be a fixed time.
  await new Promise((resolve) => setTimeout(resolve, 20));
  return banner.current();
}

const isHeard = async (topic: string) => !!(await receive(topic, { data: { title: topic } }));

async function start() {
  const messaging = new MessagingStore();
  const navigation = createNavigation();
  await messaging.initialNotification(navigation);
  // The topics are followed in the background after `initialNotification` returns, so messages are
  // sent until one gets through.
  await until(() => isHeard(SCHOOL.key));
  return { messaging, navigation };
}

test('a message that is touched opens its feed item once, however often the app has started', async () => {
  const { messaging, navigation } = await start();
  const navigate = jest.spyOn(navigation, 'navigate');
  // Further starts must replace the listeners. If they added to them, one touch would open the
  // item several times.
  await messaging.initialNotification(navigation);
  await messaging.initialNotification(navigation);
  const data = { title: 'Science Fair', body: 'Bring your family!', type: 'EVENT', key: 'e1' };
  const shown = await receive(SCHOOL.key, { data });
  expect(shown).toEqual({ title: data.title, body: data.body, data });
  banner.close(shown!, true);
  // A second touch on the same banner must have no effect.
  banner.close(shown!, true);
  expect(navigate.mock.calls).toEqual([
    ['VIEW_ANNOUNCEMENT', { docRef: { $ref: `stores/${SCHOOL.key}/apps_events/e1` } }],
  ]);
  expect(navigation.opened).toHaveLength(1);
  stopListener(messaging);
  expect(await isHeard(SCHOOL.key)).toBe(false);
});

// A link goes before the type, so the first row opens the link and no page. A link with a script
// opens nothing, and GRADE has no feed to go to.
test.each([
  { data: { link: 'https://school.example', type: 'EVENT', key: 'e1' }, opens: ['https://school.example'], goes: [] },
  { data: { link: 'javascript:alert(1)' }, opens: [], goes: [] },
  { data: { type: 'ANNOUNCEMENT_ONLY', key: 'n1' }, opens: [], goes: ['VIEW_ANNOUNCEMENT'] },
  { data: { type: 'GRADE', key: 'g1' }, opens: [], goes: [] },
])('a touch on $data', async ({ data, opens, goes }) => {
  openedLinks.length = 0;
  const { messaging, navigation } = await start();
  banner.close((await receive(SCHOOL.key, { data: data as unknown as Record<string, string> }))!, true);
  expect({ opens: openedLinks, goes: navigation.opened }).toEqual({ opens, goes });
  stopListener(messaging);
});

// Title and body are chosen separately: the first row takes its title from the data and its body
// from the notification. Without any title the school's name stands in.
test.each([
  [{ data: { title: 'Data' }, notification: { title: 'Own', body: 'Text' } }, 'Data', 'Text'],
  [{ notification: { title: 'Own', body: 'Text' } }, 'Own', 'Text'],
  [{ data: { body: 'Come!' } }, SCHOOL.name, 'Come!'],
])('%j is shown as “%s: %s”', async (message, title, body) => {
  const { messaging } = await start();
  expect(await receive(SCHOOL.key, message)).toMatchObject({ title, body });
  stopListener(messaging);
});

test('in the background, messages that the system shows itself are not shown again', () => {
  banner.close(banner.current()!);
  backgroundMessageTask({ notification: { title: 'Own' }, data: { title: 'Data' } });
  expect(banner.current()).toBeNull();
  // With data alone the system shows nothing, so the task has to.
  backgroundMessageTask({ data: { title: 'Data' } });
  expect(banner.current()).toMatchObject({ title: 'Data' });
});

test('whoever signs out gets no more messages here, also when that failed at first', async () => {
  const { messaging } = await start();
  await messaging.checkPermission();
  const token = await getPushToken();
  messaging.follow('first');
  messaging.subscribeTopics('term', [{ key: 'class a' }, { key: 'class b' }]);
  await until(() => isHeard('class b'));
  expect(await getTopics('term')).toEqual(['class a', 'class b']);

  const failing = jest.spyOn(cloud.push, 'deleteIdentity').mockRejectedValue(new Error());
  await messaging.forgetDevice();
  // `forgetDevice` doesn't wait for the identity to be deleted, so the failure has to be awaited
  // before the mock is taken away.
  await until(() => failing.mock.calls.length > 0);
  failing.mockRestore();

  // The next start follows the school's topics, and that tries the deletion again before anything
  // is subscribed.
  const { messaging: next } = await start();
  next.follow('second');
  await until(() => isHeard('second'));
  // Neither topic was unsubscribed by name. They fall silent because the identity they belonged to
  // is gone.
  expect(await Promise.all(['first', 'class a'].map(isHeard))).toEqual([false, false]);
  expect(await getPushToken()).toBeNull();
  await next.checkPermission();
  // A device that kept its old token could still be reached as the former person's.
  expect(await getPushToken()).not.toBe(token);
});
