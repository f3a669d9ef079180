import { useEffect, useState } from 'react';
import { quietly } from '@/foundation/log';
import { cloud } from '@/platform/cloud';
import { getLanguage, setLanguage } from '@/services/appStorage';
import { useStores } from '@/stores';
import { untilClosed } from '@/ui/untilClosed';
import { FirstLanguage } from '../FirstLanguage';
import { NewAnnouncementPopup } from './NewAnnouncementPopup';

const PAUSE = 500;

/** A language that can't be read counts as chosen: nobody should be asked at each start. */
const hasLanguage = () =>
  getLanguage().then(
    (language) => !!language,
    () => true,
  );

/**
 * Asks a new device for its language, then shows what the school has announced last. It stands above all tabs, since a
 * window within a tab that is not open never appears on iPhones.
 */
export function HomeWindows() {
  const { home } = useStores();
  const [step, setStep] = useState<'start' | 'asks' | 'chosen' | 'dismissed' | 'settled'>('start');

  useEffect(() => {
    if (step === 'start') return untilClosed(hasLanguage(), (has) => setStep(has ? 'settled' : 'asks'));
    if (step === 'dismissed') {
      const timer = setTimeout(async () => {
        if (!(await hasLanguage())) await setLanguage('en').catch(() => {});
        setStep('settled');
      }, PAUSE);
      return () => clearTimeout(timer);
    }
    if (step !== 'settled') return;
    // After a sign-out the device's own account is a while in coming, and what was shown is still being forgotten.
    let isAsked = false;
    return cloud.accounts.watchUser((user) => {
      if (!user || isAsked) return;
      isAsked = true;
      quietly('announcement', home.fetchNewAnnouncement());
    });
  }, [home, step]);

  // With a language that was chosen, the app begins anew.
  return (
    <>
      <FirstLanguage open={step === 'asks'} onClose={(hasChosen) => setStep(hasChosen ? 'chosen' : 'dismissed')} />
      <NewAnnouncementPopup />
    </>
  );
}
