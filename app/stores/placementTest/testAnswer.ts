import { offline } from '@/platform/cloud/patience';
import { examAnswer } from '../exam/answers';
import type { Given } from '../exam/givenAnswers';
import type { Kind } from '../outbox/kind';

/** An answer in a placement test. The rest of the code is loaded with the pages of the test. */
export const testAnswer: Kind<Given> = {
  ...examAnswer,
  async writes(act, isFirst) {
    const { writesOf } = await import('./answerWrites').catch(offline);
    return writesOf(act.what, isFirst);
  },
};
