import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';

/**
 * Somebody who has registered and not begun their test goes on to it. Everybody else gets the form: it is held back for
 * as long as this is not known.
 */
export function useTesterCheck(): boolean {
  const { student, testing } = useStores();
  const { replace } = useAppNavigation();
  const [isChecking, setChecking] = useState(!!student.uid);

  useEffect(() => {
    const { uid } = student;
    if (!uid) return;
    let isOpen = true;
    const release = () => setChecking(false);
    const check = testing.fetchTesterAccount(uid, (latest) => {
      if (!latest) return release();
      void testing.fetchTestingAccount(latest.key, (registration) => {
        if (!registration || registration.isTakingTest) return release();
        testing.recogniseTest(registration.program);
        if (isOpen) replace('PLACE_MENT_TEST_INFO');
      });
    });
    check.catch((error) => {
      logFailure('placement test', error);
      release();
    });
    return () => {
      isOpen = false;
    };
  }, [replace, student, testing]);
  return isChecking;
}
