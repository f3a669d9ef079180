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

/** Milliseconds between two looks at whether the device has stored everything, and how often it is looked. */
const PAUSE = 200;
const LOOKS = 20;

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

  /**
   * For a visit that the school has ended: see `followVisit`. What is not sent stays on the device, and the page for
   * signing in opens.
   */
  async leaveEndedVisit(this: StudentStore) {
    const { auth, outbox } = this.stores;
    const { loginType } = this;
    // A photo that was just picked may still be on its way. On a full device it stays there.
    for (let looks = 0; looks < LOOKS && !(await outbox.areKept()); looks++) {
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
    const closePages = () => {
      auth.returnsAs = loginType;
      auth.visit++;
    };
    if (await this.endVisit(closePages, true)) await this.becomeGuest();
  },

  /**
   * Signs out without signing in the guest: the caller decides who uses the device next. Since the person did not ask for
   * it, what is not sent stays for them.
   */
  async signOutWithoutAlert(this: StudentStore, done?: () => void) {
    await this.stores.outbox.finish();
    const hasLeft = await this.endVisit(undefined, true).catch((error) => logFailure('sign-out', error));
    if (hasLeft) done?.();
  },

  /**
   * Signs out the account. Everything that ends a visit calls this, after `outbox.finish`. Returns whether it was done,
   * and calls `whenForgotten` as soon as the stores are cleared.
   */
  async endVisit(this: StudentStore, whenForgotten?: () => void, keepsUnsent = false): Promise<boolean> {
    const hasLeft = await once(this, 'signingOut', async () => {
      const { uid } = this;
      const { inTurn } = this.stores.auth;
      this.process = true;
      try {
        // Before the sign-out, since the server only lets people change their own status.
        if (!this.stores.outbox.isHeld) await withPatience(updateOnDisconnect(uid), () => {}, PATIENCE);
        await inTurn(async () => {
          // First, since the app may be closed at any moment, and only visits that were ended by the school keep it.
          if (!keepsUnsent) await this.stores.outbox.dropAll();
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

  /**
   * Deletes everything of the person on this device but what is not sent, and ends their push messages. That goes when
   * they sign out, or when somebody else signs in.
   */
  async clearDevice(this: StudentStore) {
    await this.stores.messaging.forgetDevice();
    await clearFiles().catch((error) => logFailure('files', error));
    await cloud.clearCache().catch((error) => logFailure('documents', error));
    // This has to be last: a device without a profile counts as cleared at the next start.
    await clearStudentStorage();
  },

  async SignOutGoogleAccount() {
    await signOutSocial().catch((error) => logFailure('google', error));
  },
};
