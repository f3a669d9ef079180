import { useEffect } from 'react';
import { logFailure } from '@/foundation/log';
import { holdFormulas } from '@/foundation/questionContent';
import { fetchTypesetter } from '@/platform/formulas';
import { comesFirst, whenLineIsFree } from '@/services/turns';

/**
 * For the page from which questions are opened: fetches what draws their formulas, if they have any. It is large, and
 * these would stay empty for a while after the clock of an exam has started.
 */
export function useTypesetter(questions: unknown) {
  useEffect(() => {
    if (!holdFormulas(questions)) return;
    // The first formula asks for it again if this fails.
    return whenLineIsFree(() => void comesFirst(fetchTypesetter()).catch((error) => logFailure('formulas', error)));
  }, [questions]);
}
