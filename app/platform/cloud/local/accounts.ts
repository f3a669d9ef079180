import type { Storage } from '../../storage/types';
import { withPatience } from '../patience';
import { type Accounts, CloudError, type Release, type User } from '../types';
import { Current } from './current';
import type { Line } from './line';

const USER = 'LOCAL_CLOUD_USER';

/** The device keeps who is signed in, with the key of this visit. */
interface Kept extends User {
  readonly visit?: string;
}
function kept(text: string | null): { readonly user: User | null; readonly visit: string } {
  const { visit = '', ...user }: Kept = JSON.parse(text ?? '{}');
  return { user: text ? user : null, visit };
}

const PATIENCE = 1000;

export function createAccounts(line: Line, storage: Storage): Accounts {
  const current = new Current<User | null>();
  let visit = '';
  let release: Release = () => {};

  function tell(user: User | null) {
    const isSame = !!user && user.uid === current.value?.uid;
    line.by = user?.uid;
    if (!isSame) current.set(user);
  }
  async function become(user: User | null) {
    release();
    if (user) await storage.set(USER, JSON.stringify(user));
    else await storage.remove(USER);
    tell(user);
    if (user) void follow(user);
  }

  /** Signs out when the visit has ended. Resolves at the first answer. */
  const follow = (user: User, key = '') =>
    new Promise<void>((resolve) => {
      release();
      visit = key;
      release = line.watch('watchVisit', [user.uid, key], (now) => {
        resolve();
        if (!now) {
          tell(null);
          void become(null);
        } else if (now !== key) {
          void storage.set(USER, JSON.stringify({ ...user, visit: now } satisfies Kept));
          void follow(user, now);
        }
      });
    });

  // The tabs of a browser are one device: a sign-in or sign-out in one counts in all.
  globalThis.addEventListener?.('storage', ({ key, newValue }) => {
    if (key !== USER) return;
    const { user, visit: now } = kept(newValue);
    release();
    tell(user);
    if (user) void follow(user, now);
  });
  async function signedIn(answer: Promise<User>) {
    const user = await answer;
    await become(user);
    return user;
  }

  const lost = new Promise<void>((resolve) => line.state.follow((state) => state === 'lost' && resolve()));
  const restored = storage.get(USER).then(async (text) => {
    const { user, visit: last } = kept(text);
    if (current.value !== undefined) return;
    line.by = user?.uid;
    if (user) await withPatience(Promise.race([follow(user, last), lost]), () => {}, PATIENCE);
    if (current.value === undefined) tell(user);
  });

  async function currentUser() {
    await restored;
    return current.value ?? null;
  }
  async function uid() {
    const user = await currentUser();
    if (!user) throw new CloudError('denied');
    return user.uid;
  }

  return {
    signUp: (email, password) => signedIn(line.ask('signUp', email, password)),
    signIn: (email, password) => signedIn(line.ask('signIn', email, password)),
    async signInWith(credential) {
      const arrival = await line.ask('signInWith', credential);
      await become(arrival.user);
      return arrival;
    },
    async sendCode(phone) {
      const attempt = await line.ask('sendCode', phone);
      return (code) => signedIn(line.ask('confirmCode', attempt, code));
    },
    signOut: () => become(null),
    currentUser,
    watchUser: (onChange) => current.follow(onChange),
    changePassword: async (oldPassword, newPassword) =>
      line.ask('changePassword', await uid(), oldPassword, newPassword, visit),
    async deleteAccount() {
      await line.ask('deleteAccount', await uid());
      await become(null);
    },
    idToken: async () => (await currentUser())?.uid ?? '',
  };
}
