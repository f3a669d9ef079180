import type { ActivityItem, Keyed } from '@/foundation/records';
import type { MakePages } from '@/stores/english/ExerciseVisit';

/** Each stored item is a page. */
export const asStored = <Item extends ActivityItem>(items: readonly ActivityItem[]) => items as readonly Item[];

/** The whole exercise is one page. */
export const whole: MakePages<Keyed> = (_items, { key }) => [{ key }];
