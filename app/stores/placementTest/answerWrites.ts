import type { PlacementTestQuestion, WritingAnswer } from '@/foundation/records';
import { cloud, type DocumentRef, type Write } from '@/platform/cloud';
import { SERVER_TIME } from '@/platform/cloud/values';
import { type Given, isOutdated } from '../exam/givenAnswers';

export type Essay = WritingAnswer['studentAnswer'];

/** An essay has its own document, which is created with its first answer. */
const isEssay = ({ question }: Given) => question.$ref.includes('/writing_answer/');

/** The writes that bring an answer to the school. Empty if the applicant has given a later answer on another device. */
export async function writesOf(given: Given, isFirst: boolean): Promise<readonly Write[]> {
  const { question, answer, isText } = given;
  const stored =
    isFirst && !isText
      ? null
      : (await cloud.get(question as DocumentRef<PlacementTestQuestion | WritingAnswer>, 'server')).fields;
  if (isOutdated(given, stored?.answer_date)) return [];
  if (!isEssay(given)) return [{ update: question, fields: { studentAnswer: answer, answer_date: SERVER_TIME } }];
  const file = (stored?.studentAnswer as Essay | undefined)?.file ?? null;
  const whole = isText ? { ...(answer as Essay), file } : answer;
  return [{ set: question, fields: { studentAnswer: whole, answer_date: SERVER_TIME } }];
}
