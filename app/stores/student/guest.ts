import { logFailure } from '@/foundation/log';
import { anonymousRef } from '@/foundation/refs/cloudRefs';
import { cloud, failedWith, type User } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { documentIn } from '@/platform/cloud/values';
import { deviceInfo } from '@/platform/device';
import { getLoginType, getStudentProfile } from '@/services/appStorage';
import { settings } from '@/settings';
import type { StudentStore } from './StudentStore';

const PATIENCE = 2000;
const PAUSE = 5000;

const noted = (error: unknown) => logFailure('guest', error);

/** The device's own address, the same at every sign-in. */
async function guestEmail(): Promise<string> {
  const { deviceId } = await deviceInfo();
  return `${deviceId.replace(/\W/g, '').slice(0, 15)}${settings.mailDomain}`;
}

const isGuest = async (user: User) => user.email === (await guestEmail()).toLowerCase();

/** Where the school keeps which device is which guest. There is one record for each device. */
async function keepRecord({ uid }: User) {
  const email = await guestEmail();
  const { documents } = await cloud.find({ ...anonymousRef(), where: [['email', '==', email]] }, 'server');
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

/**
 * Signs the device in with its own account, which is made when it is missing. Fails without a connection only: a device
 * that is refused an account goes on without one.
 */
async function openAccount(): Promise<User | null> {
  const { signIn, signUp } = cloud.accounts;
  const email = await guestEmail();
  try {
    return await signIn(email, settings.guestPassword).catch((error) => {
      // A missing account is reported like a wrong password.
      if (failedWith('bad-credentials', error)) return signUp(email, settings.guestPassword);
      throw error;
    });
  } catch (error) {
    if (failedWith('offline', error)) throw error;
    noted(error);
    return null;
  }
}

/** While nobody has signed in, the device has an account of its own. */
export const guest = {
  /** For a start without a person. Without a connection only a device that was the guest's before goes on. */
  async signInAnonymous(this: StudentStore, done?: () => void): Promise<void> {
    const present = await cloud.accounts.currentUser();
    if (present && (await isGuest(present))) {
      void keepRecord(present).catch(noted);
      return done?.();
    }
    // A sign-in broke off here, or goes on in another tab of the browser. Then that person's profile comes soon.
    if (present && (await getLoginType())) await new Promise((resolve) => setTimeout(resolve, PATIENCE));
    if (!(await getStudentProfile())) {
      await this.dismiss();
      await this.arrive();
    }
    done?.();
  },

  /** After somebody has left. Without a connection it goes on trying, until there is one or somebody has signed in. */
  async becomeGuest(this: StudentStore): Promise<void> {
    await this.arrive().catch((error) => {
      noted(error);
      setTimeout(() => void this.becomeGuest(), PAUSE);
    });
  },

  /** For a sign-in that is refused or no longer wanted. */
  async returnToGuest(this: StudentStore) {
    await this.dismiss().catch(noted);
    await this.becomeGuest();
  },

  async arrive(this: StudentStore) {
    const user = await this.stores.auth.inTurn(async () =>
      (await cloud.accounts.currentUser()) ? null : openAccount(),
    );
    if (user) await withPatience(keepRecord(user).catch(noted), () => {}, PATIENCE);
  },

  /** Signs out whoever came in but may not stay. */
  async dismiss(this: StudentStore): Promise<void> {
    await this.stores.auth.inTurn(async () => {
      const present = await cloud.accounts.currentUser();
      if (!present || (await isGuest(present))) return;
      await cloud.accounts.signOut();
      await this.clearDevice();
    });
  },
};
