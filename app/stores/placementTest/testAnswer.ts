import { offline } from '@/platform/cloud/patience';
import { examAnswer } from '../exam/answers';
import type { Given } from '../givenAnswers';
import type { Kind } from '../outbox/kind';

/** An answer of a placement test. All else about it comes with the pages of the test. */
export const testAnswer: Kind<Given> = {
  ...examAnswer,
  async writes(act, isFirst) {
    const { writesOf } = await import('./answerWrites').catch(offline);
    return writesOf(act.what, isFirst);
  },
};
