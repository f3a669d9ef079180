import type { Storage } from '../../storage/types';
import { withPatience } from '../patience';
import { type Accounts, CloudError, type User } from '../types';
import { Current } from './current';
import type { Line } from './line';

const USER = 'LOCAL_CLOUD_USER';
const PATIENCE = 1000;

export function createAccounts(line: Line, storage: Storage): Accounts {
  const current = new Current<User | null>();

  function tell(user: User | null) {
    const isSame = !!user && user.uid === current.value?.uid;
    line.by = user?.uid;
    if (!isSame) current.set(user);
  }
  async function become(user: User | null) {
    if (user) await storage.set(USER, JSON.stringify(user));
    else await storage.remove(USER);
    tell(user);
  }
  // The tabs of a browser are one device: a sign-in or sign-out in one counts in all.
  globalThis.addEventListener?.('storage', ({ key, newValue }) => {
    if (key === USER) tell(JSON.parse(newValue ?? 'null'));
  });
  async function signedIn(answer: Promise<User>) {
    const user = await answer;
    await become(user);
    return user;
  }

  /** Whether the account still exists. Without a connection it is taken to. */
  const exists = (user: User) => line.ask('hasAccount', user.uid).catch(() => true);
  const restored = storage.get(USER).then(async (text) => {
    const user: User | null = text ? JSON.parse(text) : null;
    line.by = user?.uid;
    const isStillThere = !user || (await withPatience(exists(user), () => true, PATIENCE));
    if (current.value !== undefined) return;
    if (isStillThere) tell(user);
    else await become(null);
  });
  line.state.follow(async (state) => {
    const user = current.value;
    if (state === 'open' && user && !(await exists(user)) && user === current.value) await become(null);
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
      line.ask('changePassword', await uid(), oldPassword, newPassword),
    async deleteAccount() {
      await line.ask('deleteAccount', await uid());
      await become(null);
    },
    idToken: async () => (await currentUser())?.uid ?? '',
  };
}
