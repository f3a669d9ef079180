import type { Maybe, PlacementTestOption, PlacementTestQuestion, PlacementTestSet } from '@/foundation/records';

/** A stored answer. If a question has several fields, it names the one that it belongs to. */
export interface Chosen extends PlacementTestOption {
  readonly answerFieldKey?: string;
}

const RICH_CHOICE = 1;
const WORD_BANK = 4;
const FIELDS = 11;
const listed: readonly (number | undefined)[] = [RICH_CHOICE, WORD_BANK, FIELDS];

/** The key of the kind for essays, in general tests. */
const WRITING = 3;
export const isWriting = ({ exam_type, type }: PlacementTestSet) => !exam_type && type?.key === WRITING;

/** The chosen entry may be another question of the set. Its own answer must not be stored with it. */
function bare(chosen: object): Chosen {
  const { studentAnswer: _, answer_date: _date, ...record } = chosen as PlacementTestQuestion;
  return record;
}

/** Answers to some kinds of questions are stored as a list, all others as a single record. */
export const chosenOf = (answer: unknown): readonly Chosen[] =>
  Array.isArray(answer) ? answer : answer ? [answer as Chosen] : [];

/** Removes an entry that was chosen already, unless it is the only one. */
function toggle(now: readonly Chosen[], chosen: Chosen): readonly Chosen[] {
  if (!now.some(({ key }) => key === chosen.key)) return [...now, chosen];
  return now.length > 1 ? now.filter(({ key }) => key !== chosen.key) : now;
}

/** A field can hold one answer, and an answer can be in one field only. */
function place(now: readonly Chosen[], chosen: Chosen): readonly Chosen[] {
  const isReplaced = ({ key, answerFieldKey }: Chosen) =>
    key === chosen.key || answerFieldKey === chosen.answerFieldKey;
  const at = now.findIndex(isReplaced);
  const others = now.filter((entry) => !isReplaced(entry));
  return at < 0 ? [...now, chosen] : [...others.slice(0, at), chosen, ...others.slice(at)];
}

/** How many entries can be chosen at once for a question without fields. Undefined if there is no limit. */
export const roomFor = ({ exam_type, type }: PlacementTestSet, { answers }: PlacementTestQuestion) =>
  exam_type && type?.key === RICH_CHOICE && (answers ?? []).filter(({ isCorrect }) => isCorrect).length > 1
    ? undefined
    : 1;

/** The new answer to a question after an entry was chosen for it, or for one of its fields. */
export function answerAfter(
  set: PlacementTestSet,
  question: PlacementTestQuestion,
  entry: object,
  fieldKey?: Maybe<string>,
): unknown {
  const { exam_type, type } = set;
  const { answers, studentAnswer } = question;
  const chosen = bare(entry);
  if (!exam_type || !listed.includes(type?.key) || !Array.isArray(answers)) return chosen;
  if (fieldKey) return place(chosenOf(studentAnswer), { ...chosen, answerFieldKey: fieldKey });
  return roomFor(set, question) ? [chosen] : toggle(chosenOf(studentAnswer), chosen);
}
