import { pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Account, DeviceUser, EmployeeProfile, ParentProfile, StudentProfile } from '@/foundation/records';
import { employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import { type Navigation, switchRoute } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { cloud, CloudError, failedWith, type Query, type SocialCredential, type User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { removeNewAnnouncement, setInitialRoute } from '@/services/appStorage';
import { settings } from '@/settings';
import { forget, loading, once } from '../actions';
import type { AuthStore } from './AuthStore';

/** What a sign-in screen learned of the device. */
export type SignInDevice = Omit<DeviceUser, 'dateLogIn'>;

/** Who came in, with the profile when it was read already. */
export interface Arrival<Profile = Account> {
  readonly user: User;
  readonly profile?: Profile;
}

/** Hears who came in, or that nobody did, and whether that was for want of a connection. */
export type Done<Profile = Account> = (arrival: Arrival<Profile> | null, isOffline?: boolean) => void;

interface Form {
  readonly id: string;
  readonly password: string;
  readonly device: SignInDevice;
}

/** Whose profile this is, for somebody who typed an id. Nothing when it is another person's. */
type Recognise<Profile> = (profile: Profile) => Promise<'person' | 'applicant' | null>;

async function isApplicant({ key, serial_id }: StudentProfile, id: string): Promise<boolean> {
  const serial = id.toUpperCase();
  if (serial_id === serial) return true;
  const own = [
    ['student.key', '==', key],
    ['serial_id', '==', serial],
  ] as const;
  return (await cloud.find({ ...accountTestingRef(), where: own, limit: 1 })).documents.length > 0;
}

export const signIns = {
  /** A student, or somebody who applied for a placement test. */
  signInWithEmail(
    this: AuthStore,
    id: string,
    password: string,
    device: SignInDevice,
    done: Done<StudentProfile>,
  ): Promise<void> {
    // The school's latest announcement is shown again.
    removeNewAnnouncement().catch((error) => logFailure('announcement', error));
    return this.signInAs(studentProfileRef(), { id, password, device }, done, async (student) => {
      if (student.trx_id === id) return 'person';
      return (await isApplicant(student, id)) ? 'applicant' : null;
    });
  },

  signInWithEmailParent(
    this: AuthStore,
    phone: string,
    password: string,
    device: SignInDevice,
    done: Done<ParentProfile>,
  ): Promise<void> {
    return this.signInAs(parentProfileRef(), { id: phone, password, device }, done, async (parent) =>
      parent.phone === phone ? 'person' : null,
    );
  },

  signInWithEmailInstructor(
    this: AuthStore,
    code: string,
    password: string,
    device: SignInDevice,
    done: Done<EmployeeProfile>,
  ): Promise<void> {
    return this.signInAs(employeesRef(), { id: code, password, device }, done, async (employee) =>
      employee.code === code ? 'person' : null,
    );
  },

  loginWithSocialMedia(this: AuthStore, credential: SocialCredential, done: Done): Promise<void> {
    setInitialRoute('PARENT_MAIN_TAB');
    return this.attempt(done, async () => {
      const { user } = await this.inTurn(() => cloud.accounts.signInWith(credential));
      return { user };
    });
  },

  /**
   * Only who is signed in may read a profile. It has to hold the id as it was typed: the account service takes `t001`
   * for `T001`, and a lecturer's id and password are right on the students' form too.
   */
  signInAs<Profile extends object>(
    this: AuthStore,
    profiles: Query<Profile>,
    { id, password, device }: Form,
    done: Done<Profile>,
    recognise: Recognise<Profile>,
  ): Promise<void> {
    return this.attempt(done, async (isWanted) => {
      const deviceUser = { ...device, dateLogIn: new Date() };
      const user = await this.inTurn(() => cloud.accounts.signIn(`${id}${settings.mailDomain}`, password));
      const ref = documentIn(profiles, user.uid);
      const profile = pushToObject(await cloud.get(ref, 'server'));
      const kind = profile && (await recognise(profile));
      if (!kind || !isWanted()) return null;
      if (kind === 'person') {
        cloud.write({ update: ref, fields: { deviceUser } }).catch((error) => logFailure('device', error));
      }
      return { user, profile };
    });
  },

  /** One sign-in at a time. Whoever is refused, or has gone on in the meantime, leaves the device to its guest. */
  async attempt<Profile>(
    this: AuthStore,
    done: Done<Profile>,
    signIn: (isWanted: () => boolean) => Promise<Arrival<Profile> | null>,
  ): Promise<void> {
    const { student } = this.stores;
    // An account without a name can't be used, so another person may sign in over it.
    if (student.uid) await student.signOutWithoutAlert();
    await once(this, 'process', async (isWanted) => {
      // Every account needs the current term. It comes while the password is checked.
      void student.fetchConfig();
      let isOffline = false;
      const arrival = await signIn(isWanted).catch((error) => {
        logFailure('sign-in', error);
        isOffline = failedWith('offline', error);
        return null;
      });
      if (!isWanted()) return;
      if (arrival) student.user = arrival.user;
      else void student.returnToGuest();
      this.process = false;
      done(arrival, isOffline);
    });
  },

  /** The person has gone on. When the sign-in that is under way succeeds all the same, it is undone. */
  async cancelSignIn(this: AuthStore): Promise<void> {
    const { student } = this.stores;
    if (student.uid || !(this.process || student.loadingProfile)) return;
    forget(this);
    forget(student);
    this.process = false;
    student.loadingProfile = false;
    await student.returnToGuest();
  },

  loginWithPhoneNumber(this: AuthStore, callingCode: string, phone: string, navigation: Navigation) {
    return loading(this, 'process', async (isCurrent) => {
      this.confirmationResult = null;
      try {
        const confirm = await cloud.accounts.sendCode(`+${callingCode}${Number(phone)}`);
        if (!isCurrent()) return;
        this.country = callingCode;
        this.phone = phone;
        this.confirmationResult = confirm;
        this.process = false;
        navigation.navigate('CONFIRM_CODE');
      } catch (error) {
        alert('Error', error instanceof CloudError ? error.code : undefined);
      }
    });
  },

  confirmCodeSignInWithPhone(this: AuthStore, code: string) {
    return loading(this, 'process', async () => {
      const { confirmationResult: confirm } = this;
      if (!confirm) {
        return alert('Access Denied', 'Verification code is expired or invalid. Please click resend again.');
      }
      await confirm(code).catch((error) => alert('Access Denied', error instanceof Error ? error.message : undefined));
    });
  },

  signOut(this: AuthStore, navigation: Navigation) {
    return this.signOutWithoutNavigation(() => navigation.reset(switchRoute('WELCOME')));
  },

  async signOutWithoutNavigation(this: AuthStore, done?: () => void): Promise<void> {
    const { outbox, student } = this.stores;
    await outbox.finish();
    try {
      if (await student.endVisit(() => void this.visit++)) done?.();
    } catch (error) {
      alert('Error', error instanceof Error ? error.message : undefined);
    }
  },
};
