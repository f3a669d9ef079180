import { orderByAsc, shuffleArray } from '@/foundation/commonUtils';
import type { Maybe, PlacementTestQuestion, PlacementTestSet } from '@/foundation/records';

/** A set with its questions, no matter where these are stored. */
export interface WholeSet extends PlacementTestSet {
  readonly questions: readonly PlacementTestQuestion[];
}

/** The key of the kind of sets with several fields for each question. */
const FIELDS = 11;

const shuffled = <Entry extends object>(list: Maybe<readonly Entry[]>) =>
  shuffleArray(list).map((entry, place) => ({ ...entry, shuffleOrder: place }));

/** A copy of the set for one applicant, with questions and answers in a random order. */
export function shuffleSet(set: WholeSet): WholeSet {
  const hasFields = set.type?.key === FIELDS;
  const questions = shuffled(set.questions).map((question) => ({
    ...question,
    questions: shuffled(question.questions),
    correct_order_answer: hasFields ? (question.answers ?? []) : [],
    ...(hasFields && { answers: shuffled(question.answers) }),
  }));
  return { ...set, questions };
}

/** The applicant's own set, in the order that it was given. */
export const inGivenOrder = (set: WholeSet): WholeSet => ({
  ...set,
  questions: orderByAsc(set.questions, 'shuffleOrder'),
});
