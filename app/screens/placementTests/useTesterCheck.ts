import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { useStores } from '@/stores';
import { useTestRun } from '@/stores/placementTest';
import { rootNavigation } from '@/ui/navigation';

/**
 * Somebody who has registered goes on to their test, wherever they were in it. Everybody else gets the form: it is held
 * back for as long as this is not known.
 */
export function useTesterCheck(): boolean {
  const { student } = useStores();
  const run = useTestRun();
  const [isChecking, setChecking] = useState(!!student.uid);

  useEffect(() => {
    if (!student.uid) return;
    run
      .leadBack(rootNavigation, true)
      .catch((error) => logFailure('placement test', error))
      .finally(() => setChecking(false));
  }, [run, student]);
  return isChecking;
}
