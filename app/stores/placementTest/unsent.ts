import type { Maybe, PlacementTestQuestion } from '@/foundation/records';
import { questionsOfSetRef, testerSetsRef, writingAnswerRef } from '@/foundation/refs/testingRefs';
import { documentIn } from '@/platform/cloud/values';
import { shownAnswer, type StoredAnswer } from '../answering/givenAnswers';
import { isWriting } from './choosing';
import type { Essay, TakenSet, TestRunStore } from './TestRunStore';

export const questionRef = (testingKey: Maybe<string>, setKey: string, questionKey: string) =>
  documentIn(questionsOfSetRef(testerSetsRef(testingKey), setKey), questionKey);

/** The stored answer to a question, or the stored essay of a set. */
export const storedIn = ({ studentAnswer, answer_date }: Partial<PlacementTestQuestion | TakenSet>): StoredAnswer => ({
  answer: studentAnswer,
  at: answer_date,
});

/** Adds the answers that the school does not have yet. A set without any stays the same object. */
export function withUnsent({ part, stores }: TestRunStore, set: TakenSet): TakenSet {
  if (!part) return set;
  const { testingKey } = part.marker;
  const answerTo = (place: string, of: PlacementTestQuestion | TakenSet) =>
    shownAnswer(stores.outbox, 'testAnswer', place, storedIn(of));
  if (isWriting(set)) {
    const studentAnswer = answerTo(writingAnswerRef(testingKey, set.key).$ref, set) as Maybe<Essay>;
    // An essay counts as the answer to each question of its set.
    const isChanged = set.questions.some((question) => question.studentAnswer !== studentAnswer);
    if (!isChanged) return set;
    return { ...set, studentAnswer, questions: set.questions.map((question) => ({ ...question, studentAnswer })) };
  }
  const questions = set.questions.map((question) => {
    const studentAnswer = answerTo(questionRef(testingKey, set.key, question.key).$ref, question);
    return studentAnswer === question.studentAnswer ? question : { ...question, studentAnswer };
  });
  return questions.every((question, place) => question === set.questions[place]) ? set : { ...set, questions };
}
