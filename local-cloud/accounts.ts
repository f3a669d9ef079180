import { randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto';
import { readSocialProfile } from '../app/platform/cloud/socialProfile';
import { CloudError, type Release, type SocialCredential, type User } from '../app/platform/cloud/types';
import { type Changes, put } from './put';

export interface Account extends User {
  /** Salt and hash. Accounts of Google, Facebook or Apple have none. */
  readonly password?: string;
  /** The school has closed the account. */
  readonly disabled?: boolean;
}

/** The accounts of the school. `change` stores each change before it takes effect. */
export class AccountStore {
  private accounts = new Map<string, Account>();
  private codes = new Map<string, { readonly phone: string; readonly code: string }>();
  /** The devices that have changed the passwords. */
  private changedBy = new Map<string, string | undefined>();
  private watchers = new Set<() => void>();

  constructor(
    private readonly change: (accounts: Changes<Account>) => void,
    private readonly sendText: (phone: string, text: string) => void,
  ) {}

  put = (accounts?: Changes<Account>) => put(this.accounts, accounts);
  clear = () => this.accounts.clear();
  all = () => [...this.accounts.values()];

  /**
   * The key by which a device goes on with its visit, or begins one if it has none. Null when the visit is over: the
   * account was closed or removed, or got a new password elsewhere.
   */
  visitOf(uid: string, key: string): string | null {
    const account = this.accounts.get(uid);
    if (!account || account.disabled) return null;
    const [device = '', before] = (key || newUid()).split(' ');
    const password = (account.password ?? '').slice(-16);
    const isOver = before !== undefined && before !== password && this.changedBy.get(uid) !== device;
    return isOver ? null : `${device} ${password}`;
  }

  /** Calls this after each change of accounts. */
  watch(hear: () => void): Release {
    this.watchers.add(hear);
    return () => void this.watchers.delete(hear);
  }
  tell = () => this.watchers.forEach((hear) => hear());

  signUp(email: string, password: string): User {
    if (!/^[^\s@]+@[^\s@]+$/.test(email)) throw new CloudError('invalid');
    checkStrength(password);
    if (this.find({ email: email.toLowerCase() })) throw new CloudError('email-in-use');
    return this.add(createAccount(newUid(), email, password));
  }

  signIn(email: string, password: string): User {
    const account = this.find({ email: email.toLowerCase() });
    if (account?.disabled) throw new CloudError('closed');
    if (!account || !isPassword(password, account.password)) throw new CloudError('bad-credentials');
    return userOf(account);
  }

  /** One person of one company always gets the same account. */
  signInWith({ provider, token }: SocialCredential) {
    const claims = claimsOf(provider, token);
    const uid = `${provider}_${claims.sub.replace(/\W/g, '')}`;
    const profile = readSocialProfile(claims);
    const { givenName = '', familyName = '', email = '' } = profile;
    const displayName = `${givenName} ${familyName}`.trim() || null;
    return { user: this.add(this.accounts.get(uid) ?? { uid, email, displayName }), profile };
  }

  /** `phone` has to begin with the country's code. */
  sendCode(phone: string): string {
    if (!/^\+[1-9]\d{7,14}$/.test(phone)) throw new CloudError('invalid');
    const attempt = newUid();
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.codes.set(attempt, { phone, code });
    this.sendText(phone, code);
    return attempt;
  }

  confirmCode(attempt: string, code: string): User {
    const sent = this.codes.get(attempt);
    if (sent?.code !== code) throw new CloudError('bad-credentials');
    this.codes.delete(attempt);
    const known = this.find({ phoneNumber: sent.phone });
    return this.add(known ?? { uid: newUid(), email: '', phoneNumber: sent.phone });
  }

  changePassword(uid: string, oldPassword: string, newPassword: string, visit: string) {
    const account = this.accounts.get(uid);
    if (!account || !isPassword(oldPassword, account.password)) throw new CloudError('bad-credentials');
    checkStrength(newPassword);
    this.changedBy.set(uid, visit.split(' ')[0]);
    this.change({ [uid]: { ...account, password: protect(newPassword, uid) } });
  }

  delete(uid: string) {
    this.change({ [uid]: null });
  }

  private find(wanted: Partial<Account>) {
    return this.all().find((account) =>
      Object.entries(wanted).every(([name, value]) => account[name as keyof Account] === value),
    );
  }

  private add(account: Account): User {
    if (account.disabled) throw new CloudError('closed');
    if (!this.accounts.has(account.uid)) this.change({ [account.uid]: account });
    return userOf(account);
  }
}

/** The contents of a token. Any other text works too, and stands for the person of that name. */
function claimsOf(provider: string, token: string): { readonly sub: string } {
  if (token.startsWith('{')) return JSON.parse(token);
  const given_name = `${provider[0]?.toUpperCase()}${provider.slice(1)}`;
  return { sub: token, given_name, family_name: 'Person', email: `${token}@social.test` } as { readonly sub: string };
}

function checkStrength(password: string) {
  if (password.length < 6) throw new CloudError('weak-password');
}

const newUid = () => randomBytes(14).toString('hex');

const userOf = ({ password: _secret, disabled: _isClosed, ...user }: Account): User => user;

export const createAccount = (uid: string, email: string, password: string): Account => ({
  uid,
  email: email.toLowerCase(),
  password: protect(password, uid),
});

/** With the same salt each time: otherwise visits would end whenever the sample school is laid out anew. */
const protect = (password: string, uid: string) => {
  const salt = uid.replaceAll(':', '');
  return `${salt}:${hash(password, salt)}`;
};

function isPassword(password: string, stored = '') {
  const [salt = '', expected = ''] = stored.split(':');
  const given = Buffer.from(hash(password, salt));
  return given.length === expected.length && timingSafeEqual(given, Buffer.from(expected));
}

const hash = (password: string, salt: string) => scryptSync(password, salt, 32, { N: 1024 }).toString('hex');
