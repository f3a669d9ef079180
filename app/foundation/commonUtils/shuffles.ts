import type { Maybe } from '../records/common';

/** Shuffles the given list itself, not a copy. */
export function shuffle<T>(list?: Maybe<T[]>): T[] {
  if (!list) return [];
  for (let last = list.length - 1; last > 0; last -= 1) {
    const picked = Math.floor(Math.random() * (last + 1));
    [list[last], list[picked]] = [list[picked] as T, list[last] as T];
  }
  return list;
}

export const shuffleArray = <T>(list?: Maybe<readonly T[]>): T[] => shuffle([...(list ?? [])]);

const withShuffled = <T extends object>(record: T, field: keyof T): T => {
  const items = record[field];
  return Array.isArray(items) ? { ...record, [field]: shuffleArray(items) } : record;
};

/** Copies of the questions, each with the list in `field` shuffled. */
export const shuffleAnswer = <T extends object>(list: Maybe<readonly T[]>, field: keyof T): readonly T[] | undefined =>
  list?.map((entry) => withShuffled(entry, field));

/** Copies of the records, with the list in `field` shuffled in each entry of `listField`. */
export function shuffleData<Inner extends object, ListField extends string>(
  record: Maybe<{ readonly [Name in ListField]?: Maybe<readonly Inner[]> }>,
  listField: ListField,
  innerField: keyof Inner,
) {
  return record ? { ...record, [listField]: shuffleAnswer(record[listField], innerField) } : undefined;
}

export const shuffleExercise = <T>(list: Maybe<readonly T[]>): T[] | undefined =>
  list ? shuffleArray(list) : undefined;

const DRAWN = 12;

/** A copy of the set with some of its questions, drawn at random. */
export const randomQuestions = <Set extends { readonly questions?: Maybe<readonly unknown[]> }>(set: Set): Set =>
  set.questions ? { ...set, questions: shuffleArray(set.questions).slice(0, DRAWN) } : set;
