import { pushObjArray, removeObjArray } from '@/foundation/commonUtils';
import type { ActivityItem, Keyed } from '@/foundation/records';

/** A question that was given an answer. Both come from the same entry when it is the right one. */
export interface Matched extends Keyed {
  readonly group: ActivityItem;
  readonly answer?: string;
}

export const isMatch = ({ group, key }: Matched) => group.key === key;

export interface Sortable extends ActivityItem {
  readonly name?: string;
  readonly group?: Keyed;
}

export interface Category extends Keyed {
  readonly name?: string;
}

/** A word that was put into a group. */
export interface Sorted extends Sortable {
  readonly category: Category;
  readonly correct: boolean;
}

/** Puts a word into a group, or takes it out of there again. */
export function sortWord(sorted: readonly Sorted[], word: Sortable, category: Category): readonly Sorted[] {
  if (sorted.some(({ key }) => key === word.key)) return removeObjArray(sorted, word.key);
  return pushObjArray(sorted, { ...word, category, correct: word.group?.key === category.key });
}
