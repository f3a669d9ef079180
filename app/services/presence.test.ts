/*
 * Follows a user's status from both ends: the service writes it from this device, and a second
 * device of the same school watches the record. Each test has a new user, and `seen` collects the
 * changes that reached the watcher. Messages take time, so `settle` has to come before a check.
 */
import { putApp } from '@/platform/appState/memory';
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { getServerTime, getUserStatus, setPresence, updateOnDisconnect, updateOnUser } from './presence';

/** The teacher's device, which watches the student's status. */
const teacher = createDevice(school);
let uid: string;
let seen: unknown[];
let release: () => void;

async function setLine(open: boolean) {
  await cloud.setLine(open);
  await settle();
}

/** Waits until all messages have arrived. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 30));

beforeEach(async () => {
  uid = cloud.newId();
  seen = [];
  release = teacher.presence.watch(getUserStatus(uid), (values) => {
    const status = values?.status ?? null;
    // The service may write the same status twice in a row, which counts once here. A missing
    // record is null.
    if (status !== seen.at(-1)) seen.push(status);
  });
  await settle();
  seen = [];
});

afterEach(() => {
  // The service keeps the tracked user between tests, and its listeners would go on writing.
  updateOnUser(null);
  release();
  jest.restoreAllMocks();
});

test('others see who has the app open, and who put it aside', async () => {
  updateOnUser(uid);
  await settle();
  // The server writes each `offline`, as arranged with it on connecting. The second one shows that
  // this is arranged anew after a reconnection.
  for (const open of [false, true, false, true]) await setLine(open);
  expect(seen).toEqual(['online', 'offline', 'online', 'offline', 'online']);

  seen = [];
  putApp('background');
  await settle();
  putApp('foreground');
  await settle();
  expect(seen).toEqual(['away', 'online']);
});

test('a user who signed out is offline, and forgotten when the device is gone', async () => {
  updateOnUser(uid);
  await settle();
  await updateOnDisconnect(uid);
  // This would add `away` if the sign-out had not released the app's listener.
  putApp('background');
  await settle();
  expect(seen).toEqual(['online', 'offline']);

  // The record goes from `offline` to null, because the sign-out asked the server to remove it on
  // disconnection.
  await setLine(false);
  expect(seen).toEqual(['online', 'offline', null]);
  await setLine(true);
  expect(seen).toEqual(['online', 'offline', null]);
});

test('only the user who is signed in now follows the app', async () => {
  updateOnUser(uid);
  await settle();
  // The watcher still follows the first user, so an `away` for the second must not show up.
  updateOnUser(cloud.newId());
  putApp('background');
  await settle();
  expect(seen).toEqual(['online']);
});

test("the school's clock also shows the user as online", async () => {
  await setPresence(uid, 'away');
  const { status, timestamp } = await getServerTime(uid);
  const stored = await teacher.presence.read(getUserStatus(uid));
  expect([status, stored?.status]).toEqual(['online', 'online']);
  expect(Math.abs(timestamp - Number(stored?.timestamp))).toBeLessThan(1000);
});

test('nobody has no status', async () => {
  const update = jest.spyOn(cloud.presence, 'update');
  await getServerTime('');
  await setPresence('', 'online');
  await updateOnDisconnect('');
  expect(update).not.toHaveBeenCalled();
});
