import { alertQueue, clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { cloud, school } from '@/platform/cloud/memory';
import { files } from '@/platform/files';
import { storage } from '@/platform/storage';
import { removeLoginType } from '@/services/appStorage';
import { createAccount } from '../../../local-cloud/accounts';
import { createStores } from '..';
import { draftAt } from '../outbox/drafts';
import type { OutboxStore } from '../outbox/OutboxStore';
import { createNavigation, createStudent, list, until } from '../testKit';
import { followVisit } from './endedVisit';

const photo = { uri: 'data:image/jpeg,photo', type: 'image', filename: 'photo.jpg' };
const kept = async () => [
  (await storage.keys()).filter((key) => key.startsWith('UNSENT')).length,
  (await files.list('documents/unsent')).length,
];

const startAnew = jest.fn();

/** A student writes to a classmate while the office gives them a new password. */
async function endVisit() {
  const { uid, user, stores, navigation } = await createStudent();
  const { outbox, student } = stores;
  await student.fetchEnvironment(user, navigation);
  student.selectedChatRoom = { key: uid, full_name: 'Bopha' };
  const release = followVisit(stores, startAnew);
  await until(() => student.uid === uid);
  await draftAt(outbox, 'post', 'class').keep({ text: 'Who has', files: [] });
  await new Promise((resolve) => setTimeout(resolve, 10));

  school.change({ accounts: { [uid]: createAccount(uid, user.email, 'blackboard') } });
  await until(async () => !(await cloud.accounts.currentUser()));
  const sent = await student.onCreateChat('Look!', [photo]);
  const messages = async () => (await list(`students/${uid}/chat_rooms/${uid}/chats`)).map(({ chatText }) => chatText);
  return { ...stores, uid, user, sent, release, messages };
}

/** The app after a restart, for whoever is signed in now. */
async function restart() {
  const { student, outbox } = createStores();
  const user = await cloud.accounts.currentUser();
  if (user) await student.fetchEnvironment(user, createNavigation());
  await outbox.resume();
  return outbox;
}

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

const draftOf = (outbox: OutboxStore) => new Promise((resolve) => draftAt(outbox, 'post', 'class').follow(resolve));

test('whoever has a new password is asked to sign in again, and then everything arrives', async () => {
  const { auth, student, user, sent, release, messages } = await endVisit();
  expect(sent).toMatchObject({ isWaiting: true });
  await until(() => shownAlerts.length > 0);
  expect(shownAlerts).toEqual([
    { title: 'Please sign in again', text: expect.stringContaining('stays on this device') },
  ]);
  pressAlert();
  await until(async () => !!(await cloud.accounts.currentUser()));
  release();
  expect(auth).toMatchObject({ visit: 1, returnsAs: 'STUDENT' });
  expect([student.account, await kept()]).toEqual([{}, [2, 1]]);

  const guest = await restart();
  expect([guest.acts, await draftOf(guest)]).toEqual([[], null]);

  await cloud.accounts.signIn(user.email, 'blackboard');
  const again = await restart();
  await until(async () => (await messages()).join() === 'Look!');
  expect(await draftOf(again)).toMatchObject({ text: 'Who has' });
  expect(await kept()).toEqual([1, 0]);
});

test('what they left is deleted when somebody else signs in', async () => {
  const { student, release, messages } = await endVisit();
  await student.leaveEndedVisit();
  release();
  expect(await kept()).toEqual([2, 1]);
  const { user, stores } = await createStudent();
  await stores.student.fetchEnvironment(user, createNavigation());
  await until(async () => (await kept()).join() === '0,0');
  expect(await messages()).toEqual([]);
});

test('nobody is asked any more who has signed in again in another tab', async () => {
  const { user, release } = await endVisit();
  await until(() => shownAlerts.length > 0);
  expect(startAnew).not.toHaveBeenCalled();
  await cloud.accounts.signIn(user.email, 'blackboard');
  await until(() => startAnew.mock.calls.length > 0);
  expect(alertQueue.current()).toBeUndefined();
  release();
});

test('a sign-out in another tab is no reason to ask', async () => {
  const { student, release } = await endVisit();
  await removeLoginType();
  await new Promise((resolve) => setTimeout(resolve, 1500));
  expect(shownAlerts).toEqual([]);
  release();
  await student.endVisit();
  expect(await kept()).toEqual([0, 0]);
});
