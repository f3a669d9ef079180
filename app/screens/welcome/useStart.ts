import { useEffect, useState } from 'react';
import { getLanguage, getLoginType, getStudentProfile } from '@/services/appStorage';
import { logFailure } from '@/foundation/log';
import { switchRoute } from '@/foundation/routes';
import { cloud, type Release } from '@/platform/cloud';
import { holdPhoneUpright } from '@/platform/orientation';
import { hideSplash } from '@/platform/splash';
import { type Stores, useStores } from '@/stores';
import { askToSignInAgain } from '@/stores/account/endedVisit';
import { rootNavigation } from '@/ui/navigation';
import { signInAs } from '../accounts/accountTypes';

const PAUSE = 5000;
const PATIENCE = 2000;

/** Signs in the account that was used last on this device. False if there is none any more. */
const startAccount = ({ student }: Stores, hold: (release: Release) => void) =>
  new Promise<boolean>((resolve, reject) => {
    let lastUid = '';
    const nobody = setTimeout(() => resolve(false), PATIENCE);
    const release = cloud.accounts.watchUser((user) => {
      if (user && user.uid !== lastUid) {
        clearTimeout(nobody);
        student.fetchEnvironment(user, rootNavigation).then(() => resolve(true), reject);
      }
      lastUid = user?.uid ?? '';
    });
    hold(() => {
      clearTimeout(nobody);
      release();
    });
  });

async function start(stores: Stores, hold: (release: Release) => void, isLeft: () => boolean) {
  const { auth, messaging, student } = stores;
  const language = await getLanguage().catch(() => null);
  const profile = await getStudentProfile();
  auth.language = language ?? 'en';
  if (isLeft()) return;
  void messaging.checkPermission();
  auth.fetchVersion();
  messaging.initialNotification(rootNavigation);

  if (profile || (await student.hasRegistered())) {
    let release: Release = () => {};
    const started = await startAccount(stores, (ofAccount) => hold((release = ofAccount)));
    if (started || isLeft()) return;
    release();
    // The school has ended the visit while the app was closed. After a sign-out that was broken off there is no type.
    const type = await getLoginType();
    await student.signOutWithoutAlert();
    auth.returnsAs = type?.loginType ?? null;
  }
  await student.signInAnonymous();
  if (isLeft()) return;
  rootNavigation.reset(switchRoute('MAIN_TAB'));
  const { returnsAs } = auth;
  if (!returnsAs) return;
  auth.returnsAs = null;
  rootNavigation.navigate('EMAIL_ACCOUNT', signInAs(returnsAs));
  askToSignInAgain();
}

/** Starts the app and opens the main tabs. If that fails, it tries again by itself and after a press. */
export function useStart() {
  const stores = useStores();
  const [tries, setTries] = useState(1);
  const [failed, setFailed] = useState(false);

  useEffect(holdPhoneUpright, []);
  useEffect(() => {
    if (!failed) return;
    hideSplash();
    return cloud.presence.watchConnection((connected) => connected && setTries((count) => count + 1));
  }, [failed]);
  useEffect(() => {
    let left = false;
    let pause: ReturnType<typeof setTimeout> | undefined;
    let release: Release = () => {};
    const hold = (next: Release) => {
      release = next;
      if (left) next();
    };
    start(stores, hold, () => left).catch((error) => {
      logFailure('start', error);
      if (left) return;
      setFailed(true);
      pause = setTimeout(() => setTries(tries + 1), PAUSE);
    });
    return () => {
      left = true;
      clearTimeout(pause);
      release();
    };
  }, [tries, stores]);

  const retry = () => {
    setFailed(false);
    setTries(tries + 1);
  };
  return { failed, retry };
}
