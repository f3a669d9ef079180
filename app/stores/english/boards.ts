import { pushObjArray, removeObjArray } from '@/foundation/commonUtils';
import type { ActivityItem, Keyed } from '@/foundation/records';

/** A question with its chosen answer. The answer is right if both come from the same entry. */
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

/** A word with the group that it was put into. */
export interface Sorted extends Sortable {
  readonly category: Category;
  readonly correct: boolean;
}

/** Puts a word into a group, or removes it from there if it is in it already. */
export function sortWord(sorted: readonly Sorted[], word: Sortable, category: Category): readonly Sorted[] {
  if (sorted.some(({ key }) => key === word.key)) return removeObjArray(sorted, word.key);
  return pushObjArray(sorted, { ...word, category, correct: word.group?.key === category.key });
}
