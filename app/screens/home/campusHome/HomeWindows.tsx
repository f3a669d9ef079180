import { useEffect, useState } from 'react';
import { quietly } from '@/foundation/log';
import { cloud } from '@/platform/cloud';
import { getLanguage, setLanguage } from '@/services/appStorage';
import { useStores } from '@/stores';
import { untilClosed } from '@/ui/untilClosed';
import { FirstLanguage } from '../FirstLanguage';
import { NewAnnouncementPopup } from './NewAnnouncementPopup';

const PAUSE = 500;

/** If the language can't be read, it counts as chosen, or people would be asked at each start. */
const hasLanguage = () =>
  getLanguage().then(
    (language) => !!language,
    () => true,
  );

/**
 * Asks for the language on a new device, and then shows the latest announcement. These windows are not part of a tab,
 * since iPhones never show windows of a tab that is not open.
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
    // After a sign-out it takes a moment until the guest account is there. Before that, the former data is still being
    // cleared.
    let isAsked = false;
    return cloud.accounts.watchUser((user) => {
      if (!user || isAsked) return;
      isAsked = true;
      quietly('announcement', home.fetchNewAnnouncement());
    });
  }, [home, step]);

  // After a language was chosen, the app starts anew.
  return (
    <>
      <FirstLanguage open={step === 'asks'} onClose={(hasChosen) => setStep(hasChosen ? 'chosen' : 'dismissed')} />
      <NewAnnouncementPopup />
    </>
  );
}
