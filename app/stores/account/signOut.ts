import { logFailure } from '@/foundation/log';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { lookUp, strings } from '@/foundation/translator';
import { alert, alertQueue } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { signOutSocial } from '@/platform/social';
import { clearStudentStorage, removeLoginType } from '@/services/appStorage';
import { clearFiles } from '@/services/fileCache';
import { updateOnDisconnect, updateOnUser } from '@/services/presence';
import { once } from '../base/actions';
import { forgetPerson } from '../forgetPerson';
import type { StudentStore } from '../student/StudentStore';

/**
 * Milliseconds to wait for the new status. After a sign-out without a connection, others may still see the person
 * online for a while.
 */
const PATIENCE = 1000;

interface Question {
  readonly title: string;
  readonly text?: string;
  /** The buttons. */
  readonly no?: string;
  readonly yes?: string;
  /** Asks only if something would be lost. */
  readonly isForLossOnly?: boolean;
}

export const signOuts = {
  signOut(this: StudentStore, _navigation: unknown, done?: () => void) {
    const leave = () => void this.leaveAccount(done).catch((error) => logFailure('sign-out', error));
    return this.askToLeave({ title: lookUp(SCHOOL.alert_school) }, leave);
  },

  /**
   * Everything that a person can do to end their visit calls this first. It names what the school does not have yet,
   * since they would lose that.
   */
  async askToLeave(this: StudentStore, question: Question, leave: () => void) {
    const { title, text = strings('doYouWantToSignOut'), no = 'No', yes = 'Yes', isForLossOnly } = question;
    const unsent = await this.stores.outbox.finish();
    if (isForLossOnly && !unsent) return leave();
    alert(title, unsent + text, [
      { text: no, style: 'cancel' },
      { text: yes, onPress: leave },
    ]);
  },

  /** Signs out, closes all pages and signs in the guest. */
  async leaveAccount(this: StudentStore, done?: () => void) {
    const closePages = () => void this.stores.auth.visit++;
    if (!(await this.endVisit(closePages))) return;
    await this.becomeGuest();
    done?.();
  },

  /** Signs out without signing in the guest: the caller decides who uses the device next. */
  async signOutWithoutAlert(this: StudentStore, done?: () => void) {
    await this.stores.outbox.finish();
    const hasLeft = await this.endVisit().catch((error) => logFailure('sign-out', error));
    if (hasLeft) done?.();
  },

  /**
   * Signs out the account. Everything that ends a visit calls this, after `outbox.finish`. Returns whether it was done,
   * and calls `whenForgotten` as soon as the stores are cleared.
   */
  async endVisit(this: StudentStore, whenForgotten?: () => void): Promise<boolean> {
    const hasLeft = await once(this, 'signingOut', async () => {
      const { uid } = this;
      const { inTurn } = this.stores.auth;
      this.process = true;
      try {
        // Before the sign-out, since the server only lets people change their own status.
        await withPatience(updateOnDisconnect(uid), () => {}, PATIENCE);
        await inTurn(async () => {
          await cloud.accounts.signOut();
          await this.forgetVisit(whenForgotten);
        });
      } catch (error) {
        this.process = false;
        updateOnUser(uid);
        throw error;
      }
      void this.SignOutGoogleAccount();
      return true;
    });
    return !!hasLeft;
  },

  /** Clears all data of the former person. A new account that replaces them calls this too. */
  async forgetVisit(this: StudentStore, whenForgotten?: () => void) {
    const reset = this.unSubscribeStudent();
    whenForgotten?.();
    await reset;
    await this.clearDevice();
  },

  async unSubscribeStudent(this: StudentStore) {
    forgetPerson(this.stores);
    alertQueue.clear();
    await removeLoginType();
  },

  /** Deletes everything of the person on this device, and ends their push messages. */
  async clearDevice(this: StudentStore) {
    await this.stores.messaging.forgetDevice();
    await this.stores.outbox.dropAll();
    await clearFiles().catch((error) => logFailure('files', error));
    await cloud.clearCache().catch((error) => logFailure('documents', error));
    // This has to be last: a device without a profile counts as cleared at the next start.
    await clearStudentStorage();
  },

  async SignOutGoogleAccount() {
    await signOutSocial().catch((error) => logFailure('google', error));
  },
};
