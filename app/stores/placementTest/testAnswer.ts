import { compareStructural } from 'mobx';
import type { Picked } from '@/foundation/records';
import type { DocumentRef } from '@/platform/cloud';
import { examAnswer } from '../exam/answers';
import { answerToSend, type Given } from '../exam/givenAnswers';
import type { Kind } from '../outbox/kind';

interface Answered {
  readonly studentAnswer?: unknown;
  readonly answer_date?: Date;
}

/** An answer in a placement test. An essay has its own document, which is created with its first answer. */
export const testAnswer: Kind<Given, Picked, Answered> = {
  ...examAnswer,
  isPageOpen: ({ student }) => !!student.placementTest?.startDate,
  changes: ({ what }) => what.question as DocumentRef<Answered>,
  async writes(act, isFirst, stored) {
    const { question } = act.what;
    const { answer, at } = answerToSend({ answer: stored?.studentAnswer, at: stored?.answer_date }, act, isFirst);
    if (stored && compareStructural(answer, stored.studentAnswer)) return [];
    const fields = { studentAnswer: answer, answer_date: at };
    return [question.$ref.includes('/writing_answer/') ? { set: question, fields } : { update: question, fields }];
  },
};
