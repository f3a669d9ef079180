import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type Release } from '@/platform/cloud';
import { getLoginType } from '@/services/appStorage';
import { same } from '../base/actions';
import type { Stores } from '../registry';

/** Milliseconds after which another tab that signs out has begun to clear the device. */
const PAUSE = 1000;

/** `done` is called when the person has read it. */
export const askToSignInAgain = (done?: () => void, until?: AbortSignal) =>
  alert(strings('signInAgain'), strings('signInAgainNote'), [{ text: strings('ok'), onPress: done }], { until });

/**
 * Notices that the school has ended the visit, since the password is new or the account was closed. Then everything that
 * the person sends waits on the device, and they are asked to sign in again. `startAnew` is called when they have done
 * that in another tab: what this one was watching has ended.
 */
export function followVisit(stores: Stores, startAnew: () => void): Release {
  const { exam, outbox, student } = stores;
  let last: string | undefined;
  let asking = new AbortController();

  async function ask(signal: AbortSignal) {
    const isSame = same(() => student.uid);
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    const isLeft = !(await getLoginType());
    if (isLeft || signal.aborted || student.signingOut || !isSame()) return;
    // Until the person reads this, the app may be closed.
    void exam.saveTypedAnswers();
    void stores.testRun?.sendTexts();
    askToSignInAgain(() => void student.leaveEndedVisit(), signal);
  }
  const release = cloud.accounts.watchUser((user) => {
    asking.abort();
    asking = new AbortController();
    const wasHeld = outbox.isHeld;
    // In another tab, the person may also have left the device to the guest.
    outbox.isHeld = !!student.uid && !!last && user?.uid !== last;
    if (outbox.isHeld) return user ? undefined : void ask(asking.signal);
    if (wasHeld) startAnew();
    last = user?.uid;
  });
  return () => {
    asking.abort();
    release();
  };
}
