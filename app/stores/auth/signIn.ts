import { LOGIN_TYPE_OBJ } from '@/foundation/appConfig';
import { removeNewAnnouncement, setInitialRoute, setLoginType, setStudentProfile } from '@/services/appStorage';
import { pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Account, DeviceUser } from '@/foundation/records';
import { employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { type Navigation, switchRoute } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { cloud, CloudError, type Query, type SocialCredential, type User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { settings } from '@/settings';
import { loading, once } from '../actions';
import type { AuthStore } from './AuthStore';

/** What a sign-in screen learned of the device. */
export type SignInDevice = Omit<DeviceUser, 'dateLogIn'>;
type Done = (user: User | null) => void;

/** The accounts with this id, matched exactly as it was typed. */
const lookUp = async <Stored extends object>(query: Query<Stored>, field: string, id: string) =>
  pushToArray(await cloud.find({ ...query, where: [[field, '==', id]] }));

export const signIns = {
  /** A student, or else somebody who applied for a placement test. */
  signInWithEmail(this: AuthStore, id: string, password: string, device: SignInDevice, done: Done) {
    return this.attempt(done, async () => {
      await removeNewAnnouncement().catch((error) => logFailure('announcement', error));
      const [student] = await lookUp(studentProfileRef(), 'trx_id', id);
      if (student) return this.enter(id, password, studentProfileRef(), device);
      const [applicant] = await lookUp({ collection: 'testing' }, 'serial_id', id.toUpperCase());
      return applicant ? this.enter(id, password) : null;
    });
  },

  signInWithEmailParent(this: AuthStore, phone: string, password: string, device: SignInDevice, done: Done) {
    return this.attempt(done, async () => {
      void setLoginType(LOGIN_TYPE_OBJ.PARENT);
      const [parent] = await lookUp(parentProfileRef(), 'phone', phone);
      if (!parent) return null;
      const user = await this.enter(phone, password, parentProfileRef(), device);
      await setStudentProfile(parent);
      return user;
    });
  },

  signInWithEmailInstructor(this: AuthStore, code: string, password: string, device: SignInDevice, done: Done) {
    return this.attempt(done, async () => {
      void setLoginType(LOGIN_TYPE_OBJ.INSTRUCTOR);
      const [employee] = await lookUp(employeesRef(), 'code', code);
      return employee ? this.enter(code, password, employeesRef(), device) : null;
    });
  },

  loginWithSocialMedia(this: AuthStore, credential: SocialCredential, done: Done) {
    return this.attempt(done, async () => {
      void setLoginType(LOGIN_TYPE_OBJ.PARENT);
      setInitialRoute('PARENT_MAIN_TAB');
      const user = await cloud.accounts.signInWith(credential);
      await this.stores.student.makeRoomFor(user.uid);
      this.settle(user);
      return user;
    });
  },

  /** One attempt at a time. Whatever refuses it, the caller hears the same: nobody. */
  async attempt(this: AuthStore, done: Done, signIn: () => Promise<User | null>): Promise<void> {
    await once(this, 'process', async () => {
      await this.stores.student.guestArrival;
      const user = await signIn().catch((error) => {
        logFailure('sign-in', error);
        return null;
      });
      this.process = false;
      done(user);
    });
  },

  async enter(
    this: AuthStore,
    id: string,
    password: string,
    profiles?: Query<Account>,
    device?: SignInDevice,
  ): Promise<User> {
    const deviceUser = { ...device, dateLogIn: new Date() };
    const user = await cloud.accounts.signIn(`${id}${settings.mailDomain}`, password);
    await this.stores.student.makeRoomFor(user.uid);
    if (profiles) {
      this.settle(user);
      cloud
        .write({ update: documentIn(profiles, user.uid), fields: { deviceUser } })
        .catch((error) => logFailure('device', error));
    }
    return user;
  },

  settle(this: AuthStore, user: User) {
    this.stores.student.user = user;
    this.stores.messaging.follow(user.uid);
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
    await once(this, 'process', async () => {
      const { student, outbox } = this.stores;
      await outbox.finish();
      const { uid } = student;
      try {
        await cloud.accounts.signOut();
      } catch (error) {
        return alert('Error', error instanceof Error ? error.message : undefined);
      }
      const forgotten = student.forgetEverybody();
      this.visit++;
      await forgotten;
      student.loginType = null;
      await student.releaseDevice(uid);
      this.process = false;
      done?.();
    });
  },
};
