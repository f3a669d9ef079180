import { readInPhnomPenh, type Time, toDate } from '@/foundation/dates';
import type { DateKey, Maybe } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';

interface Written {
  /** In older entries from abroad, the digits of the time there. */
  readonly page_key: DateKey;
}

/** When something was written. Some records of other programs have no stored moment. */
export const momentOf = ({ page_key }: Written, stored: Maybe<Time>): number =>
  (stored ? toDate(stored) : readInPhnomPenh(String(page_key))).getTime();

const firstSeen = new WeakMap<Written, number>();

/**
 * By a fast clock, something may seem to be from later. Then it counts from when it was first shown. Otherwise the
 * answers to it would stand above it.
 */
function placeOf(entry: Written, stored: Maybe<Time>): number {
  const seen = firstSeen.get(entry) ?? schoolTime().getTime();
  firstSeen.set(entry, seen);
  return Math.min(momentOf(entry, stored), seen);
}

/** Sorts entries by when they were written. Those of one moment keep their order. */
export const inTime = <Entry extends Written>(
  list: readonly Entry[],
  storedIn: (entry: Entry) => Maybe<Time>,
  direction: 'asc' | 'desc' = 'asc',
): readonly Entry[] =>
  list
    .map((entry) => ({ entry, place: placeOf(entry, storedIn(entry)) }))
    .sort((one, other) => (one.place - other.place) * (direction === 'asc' ? 1 : -1))
    .map(({ entry }) => entry);
