import { useEffect } from 'react';
import { logFailure } from '@/foundation/log';
import { holdFormulas } from '@/foundation/questionContent';
import { fetchTypesetter } from '@/platform/formulas';
import { whenLineIsFree } from '@/services/turns';

/**
 * For the page from which questions are opened: fetches what draws their formulas, if they have any and nobody waits for
 * anything else. An exam fetches it for itself: see `fetchForExam`.
 */
export function useTypesetter(questions: unknown) {
  useEffect(() => {
    if (!holdFormulas(questions)) return;
    // The first formula asks for it again if this fails.
    return whenLineIsFree(() => void fetchTypesetter().catch((error) => logFailure('formulas', error)));
  }, [questions]);
}
