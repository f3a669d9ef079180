import { sum } from '@/foundation/commonUtils';
import type { ActivityResult, ItemResult, Progress } from '@/foundation/records';

/** Tells which answers of a result come from this device. */
export interface Own {
  /** Keys of all items of the exercise. */
  readonly items: readonly string[];
  /** Keys of the items that were answered here since the last result that the school received. */
  readonly answered: readonly string[];
}

/** The result of a word that was only listened to, for which just the key is stored. */
export const heard = (key: string, index: number): ItemResult => ({
  key,
  index,
  remainingScore: 100,
  score: 100,
  correct: true,
});

export const answersIn = ({ subActivityRef, subActivityKey }: Partial<ActivityResult>): readonly ItemResult[] =>
  subActivityRef ?? subActivityKey?.map(heard) ?? [];

/** Only counts items that still exist. The school may have removed one that was answered. */
export function progressOf(results: readonly ItemResult[], items: readonly string[]): Progress {
  const counted = results.filter(({ key }) => items.includes(key));
  const total = items.length || 1;
  return { totalCompleted: (100 * counted.length) / total, totalCorrect: sum(counted, 'score') / total };
}

/** Adds the answers that were given on another device. Otherwise this result would replace them. */
export function joinResults(stored: ActivityResult, result: ActivityResult, { items, answered }: Own): ActivityResult {
  const there = answersIn(stored);
  const isThere = ({ key }: ItemResult) => there.some((other) => other.key === key);
  const own = answersIn(result).filter((answer) => answered.includes(answer.key) || !isThere(answer));
  const others = there.filter(({ key }) => !own.some((answer) => answer.key === key));
  // The next visit continues at the last one.
  const isLater = stored.endDate > result.endDate;
  const all = isLater ? [...own, ...others] : [...others, ...own];
  return {
    ...result,
    endDate: isLater ? stored.endDate : result.endDate,
    ...progressOf(all, items),
    subActivityRef: result.subActivityRef && all,
    subActivityKey: all.map(({ key }) => key),
  };
}
