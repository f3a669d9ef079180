import { pushToObject } from '@/foundation/commonUtils';
import { parentPhone } from '@/foundation/formatUtils';
import { asText } from '@/foundation/html/markup';
import { logFailure } from '@/foundation/log';
import type { Account, DeviceUser, EmployeeProfile, ParentProfile, StudentProfile } from '@/foundation/records';
import { employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import { type Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { isTypedId } from '@/foundation/typedDigits';
import { alert } from '@/platform/alerts';
import { cloud, type CloudErrorCode, failedWith, type Query, type User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { removeNewAnnouncement } from '@/services/appStorage';
import { settings } from '@/settings';
import { forget, loading, once } from '../base/actions';
import { codeOf, failureText } from '../base/failureText';
import type { AuthStore } from './AuthStore';

/** What the sign-in page knows of the device. */
export type SignInDevice = Omit<DeviceUser, 'dateLogIn'>;

/** The account that has signed in, with its profile if that was read already. */
export interface Arrival<Profile = Account> {
  readonly user: User;
  readonly profile?: Profile;
}

/** Gets null when the sign-in failed. `reason` says why, unless the account is of another kind. */
export type Done<Profile = Account> = (arrival: Arrival<Profile> | null, reason?: CloudErrorCode) => void;

interface Form {
  /** The account may be named by any of them. */
  readonly ids: readonly string[];
  readonly password: string;
  readonly device: SignInDevice;
}

/** Whether the profile belongs to the id that was typed, and in which role. Null when it is another person's. */
type Recognise<Profile> = (profile: Profile) => Promise<'person' | 'applicant' | null>;

async function isApplicant({ key, serial_id }: StudentProfile, id: string): Promise<boolean> {
  const serial = id.toUpperCase();
  if (isTypedId(serial_id, serial)) return true;
  const { documents } = await cloud.find({ ...accountTestingRef(), where: [['student.key', '==', key]] });
  return documents.some(({ fields }) => isTypedId(fields.serial_id, serial));
}

const CAMBODIA = '855';

/** A foreign number stays as it is. */
const numberOf = (written: unknown) => parentPhone(written) ?? asText(written);

/** An import may have named the account by a number, which has no zeros in front. */
const namesOf = ({ ids }: Form) => [...new Set(ids.flatMap((id) => [id, id.replace(/^0+(?=\d)/, '')]))];

/** Tries one name after the other, until an account with this password has it. */
function openAccountOf([name, ...others]: readonly string[], password: string): Promise<User> {
  return cloud.accounts.signIn(`${name}${settings.mailDomain}`, password).catch((error) => {
    if (!others.length || !failedWith('bad-credentials', error)) throw error;
    // A text with blanks can't be an id at all, which would be told in place of the wrong password.
    return openAccountOf(others, password).catch((next) => {
      throw failedWith('invalid', next) ? error : next;
    });
  });
}

export const signIns = {
  /** Signs in a student, or an applicant for a placement test. */
  signInWithEmail(
    this: AuthStore,
    id: string,
    password: string,
    device: SignInDevice,
    done: Done<StudentProfile>,
  ): Promise<void> {
    // Lets the school's latest announcement open once more.
    removeNewAnnouncement().catch((error) => logFailure('announcement', error));
    return this.signInAs(studentProfileRef(), { ids: [id], password, device }, done, async (student) => {
      if (isTypedId(student.trx_id, id)) return 'person';
      return (await isApplicant(student, id)) ? 'applicant' : null;
    });
  },

  signInWithEmailParent(
    this: AuthStore,
    typed: string,
    password: string,
    device: SignInDevice,
    done: Done<ParentProfile>,
  ): Promise<void> {
    const phone = numberOf(typed);
    // Registrations name the account by the whole number. The office may have named one by what the parent types here.
    const form = { ids: [phone, typed], password, device };
    // The record may hold a new number, or several in any form. It is the account's own, so this is the parent.
    return this.signInAs(parentProfileRef(), form, done, async () => 'person');
  },

  signInWithEmailInstructor(
    this: AuthStore,
    code: string,
    password: string,
    device: SignInDevice,
    done: Done<EmployeeProfile>,
  ): Promise<void> {
    return this.signInAs(employeesRef(), { ids: [code], password, device }, done, async (employee) =>
      isTypedId(employee.code, code) ? 'person' : null,
    );
  },

  /**
   * A profile can only be read after the sign-in. Then that of a student or lecturer has to hold the id as it was typed:
   * the account service takes `t001` for `T001`, and a lecturer's id and password also work on the students' form.
   */
  signInAs<Profile extends object>(
    this: AuthStore,
    profiles: Query<Profile>,
    form: Form,
    done: Done<Profile>,
    recognise: Recognise<Profile>,
  ): Promise<void> {
    return this.attempt(done, async (isWanted) => {
      const deviceUser = { ...form.device, dateLogIn: schoolTime() };
      const user = await this.inTurn(() => openAccountOf(namesOf(form), form.password));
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

  /** Allows one sign-in at a time. When it is refused or given up, the device goes back to its guest account. */
  async attempt<Profile>(
    this: AuthStore,
    done: Done<Profile>,
    signIn: (isWanted: () => boolean) => Promise<Arrival<Profile> | null>,
  ): Promise<void> {
    const { student } = this.stores;
    // An account without a name can't be used, so another person may sign in over it.
    if (student.uid) await student.signOutWithoutAlert();
    await once(this, 'process', async (isWanted) => {
      // Reads the current term, which every account needs, while the password is checked.
      void student.fetchConfig();
      let reason: CloudErrorCode | undefined;
      const arrival = await signIn(isWanted).catch((error) => {
        logFailure('sign-in', error);
        reason = codeOf(error);
        return null;
      });
      if (!isWanted()) return;
      if (arrival) student.user = arrival.user;
      else void student.returnToGuest();
      this.process = false;
      done(arrival, reason);
    });
  },

  /** For when the person leaves the page. If the sign-in succeeds all the same, it is undone. */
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
        const national = callingCode === CAMBODIA ? (parentPhone(phone) ?? phone) : phone;
        const confirm = await cloud.accounts.sendCode(`+${callingCode}${Number(national)}`);
        if (!isCurrent()) return;
        this.country = callingCode;
        this.phone = phone;
        this.confirmationResult = confirm;
        this.process = false;
        navigation.navigate('CONFIRM_CODE');
      } catch (error) {
        alert('Error', failureText(error));
      }
    });
  },

  confirmCodeSignInWithPhone(this: AuthStore, code: string) {
    return loading(this, 'process', async () => {
      const { confirmationResult: confirm } = this;
      if (!confirm) {
        return alert('Access Denied', 'Verification code is expired or invalid. Please click resend again.');
      }
      await confirm(code).catch((error) => alert('Access Denied', failureText(error)));
    });
  },
};
