import { getLoginType } from '@/services/appStorage';
import { anonymousRef } from '@/foundation/refs/cloudRefs';
import { cloud, CloudError, type User } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { documentIn } from '@/platform/cloud/values';
import { deviceInfo } from '@/platform/device';
import { settings } from '@/settings';
import type { StudentStore } from './StudentStore';

const isWrong = (error: unknown, code: CloudError['code']) => error instanceof CloudError && error.code === code;

/** Longer than this nobody waits to see what they saw yesterday. */
const PATIENCE = 2000;

/** The device's own address, the same at every sign-in. */
async function guestEmail(): Promise<string> {
  const { deviceId } = await deviceInfo();
  return `${deviceId.replace(/\W/g, '').slice(0, 15)}${settings.mailDomain}`;
}

/** Signs in with what is there. An account or a record that is missing is made anew. */
async function openGuest(email: string): Promise<void> {
  const { accounts } = cloud;
  const password = settings.guestPassword;
  // What this device remembers may be empty, and a second account would follow.
  const { documents } = await cloud.find({ ...anonymousRef(), where: [['email', '==', email]] }, 'server');

  // A missing account is reported like a wrong password, so the other way is tried before anything is given up.
  const signIn = () => accounts.signIn(email, password);
  const signUp = () => accounts.signUp(email, password);
  const orElse = (code: CloudError['code'], other: () => Promise<User>) => (error: unknown) => {
    if (isWrong(error, code)) return other();
    throw error;
  };
  const { uid } = documents.length
    ? await signIn().catch(orElse('bad-credentials', signUp))
    : await signUp().catch(orElse('email-in-use', signIn));
  if (documents.some(({ id }) => id === uid)) return;

  const { deviceId, deviceName, isTablet, model, system } = await deviceInfo();
  const record = {
    email,
    key: uid,
    deviceInfo: { deviceName, isMobile: !isTablet, isTablet, device_id: deviceId, os: system, model_name: model },
  };
  await cloud.write(...documents.map(({ id }) => ({ delete: documentIn(anonymousRef(), id) })), {
    set: documentIn(anonymousRef(), uid),
    fields: record,
  });
}

export const guest = {
  /**
   * Gives this device an account of its own, the same one at every start. Without a connection, a device that is still
   * signed in with it goes on; any other fails with `offline`.
   */
  async signInAnonymous(this: StudentStore, done?: () => void): Promise<void> {
    const email = await guestEmail();
    const isGuest = (user: User | null) => user?.email === email.toLowerCase();
    // Perhaps somebody is signing in in another tab of the browser. Their place must not be taken.
    const present = (await getLoginType()) && (await cloud.accounts.currentUser());
    if (present) {
      if (isGuest(present)) return done?.();
      await new Promise((resolve) => setTimeout(resolve, PATIENCE));
    }
    const opened = openGuest(email);
    const user = await cloud.accounts.currentUser();
    if (isGuest(user)) {
      await withPatience(opened, () => {}, PATIENCE).catch(() => {});
    } else {
      await Promise.all([opened, user && this.clearDevice()]);
    }
    done?.();
  },
};
