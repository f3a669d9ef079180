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
import { once } from '../actions';
import { forgetPerson } from '../forgetPerson';
import type { StudentStore } from './StudentStore';

/** Others may see somebody online for a while who signed out without a connection. */
const PATIENCE = 1000;

export const signOuts = {
  async signOut(this: StudentStore, _navigation: unknown, done?: () => void) {
    const leave = () => void this.leaveAccount(done).catch((error) => logFailure('sign-out', error));
    const unsent = this.stores.outbox.acts.length ? await this.stores.outbox.finish() : '';
    alert(lookUp(SCHOOL.alert_school), unsent + strings('doYouWantToSignOut'), [
      { text: 'No', style: 'cancel' },
      { text: 'Yes', onPress: leave },
    ]);
  },

  /** Closes all pages too, and hands the device to its guest. */
  async leaveAccount(this: StudentStore, done?: () => void) {
    const closePages = () => void this.stores.auth.visit++;
    if (!(await this.endVisit(closePages))) return;
    await this.becomeGuest();
    done?.();
  },

  /** The caller says who uses the device next. */
  async signOutWithoutAlert(this: StudentStore, done?: () => void) {
    await this.stores.outbox.finish();
    const hasLeft = await this.endVisit().catch((error) => logFailure('sign-out', error));
    if (hasLeft) done?.();
  },

  /**
   * Every way out of an account, once what the person did is sent or given up. Tells whether they have left.
   * `whenForgotten` is called as soon as no store holds anything of theirs.
   */
  async endVisit(this: StudentStore, whenForgotten?: () => void): Promise<boolean> {
    const hasLeft = await once(this, 'signingOut', async () => {
      const { uid } = this;
      const { inTurn } = this.stores.auth;
      this.process = true;
      try {
        // The school takes this from nobody but the person.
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

  /** Also for whoever takes the device over: what was here must not show in their account. */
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

  /** Nothing of the person stays on the device, and nothing that is meant for them comes here any more. */
  async clearDevice(this: StudentStore) {
    await this.stores.messaging.forgetDevice();
    await this.stores.outbox.dropAll();
    await clearFiles().catch((error) => logFailure('files', error));
    await cloud.clearCache().catch((error) => logFailure('documents', error));
    // Last, since the next start takes a device without a profile for empty.
    await clearStudentStorage();
  },

  async SignOutGoogleAccount() {
    await signOutSocial().catch((error) => logFailure('google', error));
  },
};
