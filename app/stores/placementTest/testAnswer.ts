import type { DocumentRef } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import { answerToSend, type Given, givenAnswers } from '../answering/givenAnswers';
import { type GivenFiles, givenFiles } from '../answering/givenFiles';
import type { Kind } from '../outbox/kind';
import type { Essay } from './TestRunStore';

interface Answered {
  readonly studentAnswer?: unknown;
  readonly answer_date?: Date;
}

/** An essay is stored with both fields, and null where there is nothing. */
const wholeEssay = ({ text, file }: Partial<Essay>): Essay => ({
  text: text || null,
  file: file?.length ? file : null,
});

/** An answer in a placement test. An essay has its own document, which is created with its first answer. */
const testGiven: Kind<Given | GivenFiles, PickedFile, Answered> = {
  ...givenAnswers,
  isPageOpen: ({ student }) => !!student.placementTest?.startDate,
  changes: ({ what }) => what.question as DocumentRef<Answered>,
  async writes(act, isFirst, stored) {
    const { question } = act.what;
    const known = { answer: stored?.studentAnswer, at: stored?.answer_date };
    const sent = await answerToSend(known, act, isFirst);
    if (!sent) return [];
    const { answer, at } = sent;
    if (!question.$ref.includes('/writing_answer/')) {
      return [{ update: question, fields: { studentAnswer: answer, answer_date: at } }];
    }
    return [{ set: question, fields: { studentAnswer: wholeEssay(answer as Partial<Essay>), answer_date: at } }];
  },
};

export const testAnswer: Kind<Given, PickedFile, Answered> = testGiven;

/** Files that are attached to an essay, or taken out of it. */
export const testFiles: Kind<GivenFiles, PickedFile, Answered> = { ...testGiven, ...givenFiles };
