import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import { useStores } from '@/stores';
import { useTestRun } from '@/stores/placementTest';
import { rootNavigation } from '@/ui/navigation';

/**
 * Opens the test of a person who has registered already. Returns true while that is being checked: the form waits for it.
 */
export function useTesterCheck(): boolean {
  const { student } = useStores();
  const run = useTestRun();
  const [isChecking, setChecking] = useState(!!student.uid);

  useEffect(() => {
    if (!student.uid) return;
    run
      .leadBack(rootNavigation, 'form')
      .catch((error) => logFailure('placement test', error))
      .finally(() => setChecking(false));
  }, [run, student]);
  return isChecking;
}
