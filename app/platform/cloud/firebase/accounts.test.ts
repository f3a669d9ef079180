import { createStorage } from '../../storage/memory';
import type { User } from '../types';
import { createFirebaseCloud } from './client';

/** In place of the library: the test itself tells who is signed in. */
const mockListeners = new Set<(account: User | null) => void>();
const confirm = (account: User | null) => mockListeners.forEach((hear) => hear(account));
jest.mock('./sdk', () => ({
  openProject: () => ({}),
  onAuthStateChanged: (_auth: unknown, hear: (account: User | null) => void) => {
    mockListeners.add(hear);
    return () => mockListeners.delete(hear);
  },
}));

const dara = { uid: 'S1', email: 'dara@school.test' };
const start = (storage = createStorage()) => ({ storage, ...createFirebaseCloud({}, storage).accounts });

beforeEach(() => {
  jest.useFakeTimers();
  mockListeners.clear();
});

test('on a slow line a device goes on with the account that it was left with', async () => {
  const { storage, watchUser } = start();
  watchUser(() => {});
  await jest.advanceTimersByTimeAsync(0);
  confirm(dara);
  mockListeners.clear();

  const again = start(storage);
  const heard: (string | undefined)[] = [];
  again.watchUser((user) => heard.push(user?.uid));
  const current = again.currentUser();
  await jest.advanceTimersByTimeAsync(999);
  expect(heard).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(heard).toEqual(['S1']);
  expect(await current).toMatchObject(dara);
  confirm(dara);
  expect(heard).toEqual(['S1']);

  // Meanwhile the account was removed.
  confirm(null);
  expect(heard).toEqual(['S1', undefined]);
  expect(await storage.get('FIREBASE_USER')).toBeNull();
});

test('a device that nobody was signed in on waits for the library', async () => {
  const heard: unknown[] = [];
  const release = start().watchUser((user) => heard.push(user));
  await jest.advanceTimersByTimeAsync(10_000);
  expect(heard).toEqual([]);
  confirm(null);
  expect(heard).toEqual([null]);
  release();
  confirm(dara);
  expect(heard).toEqual([null]);
});
