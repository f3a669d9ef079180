import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { files } from '@/platform/files';
import { storage } from '@/platform/storage';
import { draftAt } from './drafts';
import { list, openApp, put, until } from '../testKit';

const classmate = createDevice(school);
const photo = { uri: 'data:image/jpeg,photo', type: 'image', filename: 'photo.jpg' };
const person = (key: string) => ({ key, full_name: key });

const chatOf = (own: string, peer: string) => `students/${own}/chat_rooms/${peer}`;
const messages = async (reader: string, writer: string) =>
  (await list(`${chatOf(reader, writer)}/chats`)).map(({ chatText }) => chatText).sort();
const records = async () => (await storage.keys()).filter((key) => key.startsWith('UNSENT'));

/** Opens the app, for the first time or again, and the chat with a classmate. */
function openChat(own: string, peer: string) {
  const student = openApp(person(own));
  student.selectedChatRoom = person(peer);
  return { student, outbox: student.stores.outbox };
}

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  await cloud.setLine(true);
  school.faults = { ...school.faults, failWrites: 0 };
});

test('without a line a message waits, and goes out by itself when there is one', async () => {
  const { student, outbox } = openChat('dara', 'bopha');
  await cloud.setLine(false);
  expect(await student.onCreateChat('Are you there?', [])).toMatchObject({ sent: false, isWaiting: true });
  expect(outbox.acts).toMatchObject([{ state: 'waiting', text: 'Are you there?' }]);
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(await messages('bopha', 'dara')).toEqual(['Are you there?']);
  expect(await records()).toEqual([]);
  expect(shownAlerts).toEqual([]);
});

test('after a restart it goes out with its photo, and no photo goes up twice', async () => {
  const before = openChat('vanna', 'bopha');
  const uploads = jest.spyOn(cloud.files, 'upload');
  jest.spyOn(cloud, 'bring').mockRejectedValueOnce(new CloudError('offline'));
  await before.student.onCreateChat('Look!', [photo]);
  before.outbox.watchers.releaseAll();

  const { outbox } = openChat('vanna', 'bopha');
  await outbox.resume();
  expect(await messages('bopha', 'vanna')).toEqual(['Look!']);
  expect(uploads).toHaveBeenCalledTimes(1);
  expect(await files.list('documents/unsent')).toEqual([]);
});

test('when only the answer was lost, nothing is written a second time', async () => {
  const { student, outbox } = openChat('sokha', 'bopha');
  const { bring } = cloud;
  const sends = jest.spyOn(cloud, 'bring').mockImplementationOnce(async (place, make) => {
    await bring(place, make);
    throw new CloudError('offline');
  });
  await student.onCreateChat('Once', []);
  await outbox.sendAll();
  expect(outbox.acts).toEqual([]);
  expect(sends).toHaveBeenCalledTimes(1);
});

test('two tabs send it once, also when the one where it was written is closed', async () => {
  const first = openChat('rithy', 'bopha');
  const second = openChat('rithy', 'bopha');
  await cloud.setLine(false);
  await first.student.onCreateChat('Football?', []);
  await second.outbox.resume();
  const sends = jest.spyOn(cloud, 'bring');
  await cloud.setLine(true);
  await until(() => !first.outbox.acts.length && !second.outbox.acts.length);
  expect(sends).toHaveBeenCalledTimes(1);
  expect(await messages('bopha', 'rithy')).toEqual(['Football?']);
});

test('what is refused after a wait is told, and stays on the device until it is sent anew', async () => {
  const { student, outbox } = openChat('kanika', 'bopha');
  await cloud.setLine(false);
  await student.onCreateChat('Hello', [photo]);
  school.faults = { ...school.faults, failWrites: 1 };
  await cloud.setLine(true);
  await until(() => outbox.acts[0]?.state === 'refused');
  expect(shownAlerts).toEqual([{ title: 'Orvanta International School', text: 'Send failed' }]);

  const later = openChat('kanika', 'bopha');
  await later.outbox.resume();
  const [act] = later.outbox.refused('message', 'bopha');
  expect(act).toMatchObject({ text: 'Hello', files: [{ filename: 'photo.jpg', downloadUrl: expect.any(String) }] });
  const sent = later.student.onCreateChat('Hello again', act?.files ?? []);
  await later.outbox.drop(act ? [act] : []);
  expect(await sent).toMatchObject({ sent: true });
  expect(await records()).toEqual([]);
  expect(await messages('bopha', 'kanika')).toEqual(['Hello again']);
});

test('an older message that arrives late is not the latest of the chat', async () => {
  const { student, outbox } = openChat('mony', 'bopha');
  await cloud.setLine(false);
  await student.onCreateChat('First', []);
  const lastChat = { key: 'answer', page_key: 30000101000000, chatText: 'Answer' };
  await put({ [chatOf('mony', 'bopha')]: { lastChat }, [chatOf('bopha', 'mony')]: { lastChat } }, classmate);
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(await messages('bopha', 'mony')).toEqual(['First']);
  const rooms = await list('students/bopha/chat_rooms');
  expect(rooms).toContainEqual({ lastChat });
});

test('a sign-out names what is not sent, and leaves nothing of it', async () => {
  const { student, outbox } = openChat('sreymom', 'bopha');
  await cloud.setLine(false);
  await student.onCreateChat('A secret', [photo]);
  expect(await outbox.finish()).toContain('not sent yet:\nMessage: A secret');
  await student.endVisit();
  expect(outbox.acts).toEqual([]);
  expect([await records(), await files.list('documents/unsent')]).toEqual([[], []]);
  await cloud.setLine(true);
  await outbox.sendAll();
  expect(await messages('bopha', 'sreymom')).toEqual([]);
});

test('the next person does not send what the former one left', async () => {
  const former = openChat('visal', 'bopha');
  await cloud.setLine(false);
  await former.student.onCreateChat('Mine', []);
  former.outbox.watchers.releaseAll();
  await cloud.setLine(true);
  const { outbox } = openChat('next', 'bopha');
  await outbox.resume();
  expect(outbox.acts).toEqual([]);
  await outbox.dropAll();
});

test('what is still being written outlives a restart, is named at a sign-out, and goes with the account', async () => {
  const { outbox } = openChat('chenda', 'bopha');
  const kept = { key: 'photo', ...photo };
  const field = draftAt(outbox, 'message', 'bopha');
  await Promise.all([field.keep({ text: 'H', files: [] }), field.keep({ text: 'Hi', files: [kept] })]);
  outbox.watchers.releaseAll();

  const { outbox: later, student } = openChat('chenda', 'bopha');
  await later.resume();
  expect(later.acts).toEqual([]);
  const again = draftAt(later, 'message', 'bopha');
  const recall = (draft: typeof again) => new Promise((resolve) => draft.follow(resolve));
  expect(await recall(again)).toMatchObject({ text: 'Hi', files: [{ key: 'photo', uri: expect.any(String) }] });
  expect(await recall(draftAt(later, 'message', 'dara'))).toBeNull();
  await again.keep({ text: 'Hi', files: [] });
  expect(await files.list('documents/unsent')).toEqual([]);
  expect(await later.finish()).toContain('not sent yet:\nMessage: Hi');
  await student.endVisit();
  expect(await records()).toEqual([]);
});
