import { logFailure } from '@/foundation/log';
import { anonymousRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud, failedWith, type User } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { documentIn } from '@/platform/cloud/values';
import { deviceInfo } from '@/platform/device';
import { getLoginType, getStudentProfile } from '@/services/appStorage';
import { settings } from '@/settings';
import type { StudentStore } from '../student/StudentStore';

const PATIENCE = 2000;
const PAUSE = 5000;

const noted = (error: unknown) => logFailure('guest', error);

/** Made from the device's id, so that it stays the same. */
async function guestEmail(): Promise<string> {
  const { deviceId } = await deviceInfo();
  return `${deviceId.replace(/\W/g, '').slice(0, 15)}${settings.mailDomain}`;
}

const isGuest = async (user: User) => user.email === (await guestEmail()).toLowerCase();

/** Stores which guest account this device has, in one record for each device. */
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
 * Signs in with the device's guest account and creates it if needed. Only fails without a connection: if the account is
 * refused, the app works without one.
 */
async function openAccount(): Promise<User | null> {
  const { signIn, signUp } = cloud.accounts;
  const email = await guestEmail();
  try {
    return await signIn(email, settings.guestPassword).catch((error) => {
      // The account service reports a missing account like a wrong password.
      if (failedWith('bad-credentials', error)) return signUp(email, settings.guestPassword);
      throw error;
    });
  } catch (error) {
    if (failedWith('offline', error)) throw error;
    noted(error);
    return null;
  }
}

/** As long as no person is signed in, the device uses a guest account. */
export const guest = {
  /**
   * For a start without a known person: whether this device has registered one for a test, and the app was closed before
   * it heard that this had arrived. Nobody else could tell them their id, and they may not register again.
   */
  async hasRegistered(): Promise<boolean> {
    const present = await cloud.accounts.currentUser();
    if (!present || (await isGuest(present))) return false;
    const { fields } = await cloud.get(documentIn(studentProfileRef(), present.uid), 'server');
    return !!fields?.recent_test_key;
  },

  /** For a start without a person. Without a connection, only a device that already has its guest account can go on. */
  async signInAnonymous(this: StudentStore, done?: () => void): Promise<void> {
    const present = await cloud.accounts.currentUser();
    if (present && (await isGuest(present))) {
      void keepRecord(present).catch(noted);
      return done?.();
    }
    // Another tab may be in the middle of a sign-in, or one was broken off here. This waits for the profile of that
    // person.
    if (present && (await getLoginType())) await new Promise((resolve) => setTimeout(resolve, PATIENCE));
    if (!(await getStudentProfile())) {
      await this.dismiss();
      await this.arrive();
    }
    done?.();
  },

  /**
   * Signs in the guest after a sign-out. Without a connection it tries again, until it works or a person has signed in.
   */
  async becomeGuest(this: StudentStore): Promise<void> {
    await this.arrive().catch((error) => {
      noted(error);
      setTimeout(() => void this.becomeGuest(), PAUSE);
    });
  },

  /** For a sign-in that was refused or cancelled. */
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

  /** Signs out an account that may not be used here. */
  async dismiss(this: StudentStore): Promise<void> {
    await this.stores.auth.inTurn(async () => {
      const present = await cloud.accounts.currentUser();
      if (!present || (await isGuest(present))) return;
      await cloud.accounts.signOut();
      await this.clearDevice();
    });
  },
};
