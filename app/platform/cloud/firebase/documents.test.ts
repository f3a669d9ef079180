import { createStorage } from '../../storage/memory';
import { createFirebaseCloud } from './client';

const mockAuth: { currentUser: { uid: string } | null } = { currentUser: null };
const mockSignedIn = new Set<() => void>();
const mockRead = jest.fn<Promise<unknown>, []>();
jest.mock('./sdk', () => ({
  openProject: () => ({ auth: mockAuth }),
  onAuthStateChanged: (_auth: unknown, hear: () => void) => mockSignedIn.add(hear),
  emptyDocuments: async () => ({}),
  doc: () => ({}),
  getDoc: () => mockRead(),
}));
const found = { id: 'S1', exists: () => false, metadata: { fromCache: false } };

const signIn = (uid: string) => {
  mockAuth.currentUser = { uid };
  mockSignedIn.forEach((hear) => hear());
};

beforeEach(() => {
  jest.useFakeTimers();
  mockRead.mockReset();
});

test('what is read while the cache is emptied is asked again, but not for somebody who has left', async () => {
  const { get, clearCache } = createFirebaseCloud({}, createStorage());
  signIn('S1');
  mockRead.mockReturnValueOnce(new Promise(() => {})).mockResolvedValue(found);
  const own = get({ $ref: 'students/S1' });
  await jest.advanceTimersByTimeAsync(0);
  await clearCache();
  expect((await own).fields).toBeNull();

  mockRead.mockReturnValueOnce(new Promise(() => {}));
  const late = get({ $ref: 'students/S1' }).catch(({ code }) => code);
  await jest.advanceTimersByTimeAsync(0);
  signIn('guest');
  await clearCache();
  expect(await late).toBe('denied');
  expect(mockRead).toHaveBeenCalledTimes(3);
});

test('what is refused right after a sign-in is asked again, since another tab may not know of it yet', async () => {
  const { get } = createFirebaseCloud({}, createStorage());
  mockRead.mockResolvedValueOnce(found);
  await get({ $ref: 'stores/school' });
  const refusal = Object.assign(new Error(), { code: 'permission-denied' });
  mockRead.mockRejectedValueOnce(refusal).mockResolvedValueOnce(found).mockRejectedValue(refusal);
  signIn('S1');
  const own = get({ $ref: 'students/S1' });
  await jest.advanceTimersByTimeAsync(500);
  expect((await own).fields).toBeNull();
  const others = get({ $ref: 'students/S2' }).catch(({ code }) => code);
  await jest.advanceTimersByTimeAsync(5000);
  expect(await others).toBe('denied');
});
