import type { Maybe } from '@/foundation/records';

// What people change waits as a change: what there is now, and what was there before. It is laid over what the school
// has by then, both for the page and for the write. So only what they have really changed is replaced.

export interface Change<Value> {
  readonly now: Value;
  /**
   * What the school may have had before: what the page showed, and own earlier changes that may have arrived although
   * their answer was lost.
   */
  readonly before: readonly Value[];
  /** The school has it. So what is stored by now is newer, unless it is still what was there before. */
  readonly hasArrived?: boolean;
}

/** Picked options, words and files are the same if they have the same key. */
const idOf = (value: unknown): unknown => (value as Maybe<{ readonly key?: unknown }>)?.key ?? value ?? null;
const isSame = (value: unknown, other: unknown) => idOf(value) === idOf(other);

/** Lays a change to a single thing over what is stored. `decide` is only asked if someone else has changed it too. */
export function lay<Value>(stored: Value, change: Change<Value>, decide: (stored: Value) => Value): Value {
  const { now, before, hasArrived } = change;
  if (isSame(stored, now)) return stored;
  if (before.every((value) => isSame(value, now))) return stored;
  if (before.some((value) => isSame(value, stored))) return now;
  return hasArrived ? stored : decide(stored);
}

/** Where a text stands in another one as whole lines, or -1. */
const placeOfLines = (all: string, lines: string) => `\n${all}\n`.indexOf(`\n${lines}\n`);

/** Two texts both stay, the stored one above: people go on writing at the end. */
export function layText(stored: Maybe<string>, { now, before, hasArrived }: Change<Maybe<string>>): string {
  const own = now ?? '';
  const earlier = before.map((text) => text ?? '');
  return lay(stored ?? '', { now: own, before: earlier, hasArrived }, (other) => {
    if (own.startsWith(other)) return own;
    if (other.startsWith(own) || placeOfLines(other, own) >= 0) return other;
    // An own earlier text may stand beside that of someone else already.
    const standing = earlier.filter((text) => text && placeOfLines(other, text) >= 0);
    const [last] = standing.sort((a, b) => b.length - a.length);
    if (!last) return `${other}\n${own}`;
    const place = placeOfLines(other, last);
    const rest = other.slice(0, place) + other.slice(place + last.length + 1);
    return `${rest.replace(/\n$/, '')}\n${own}`;
  });
}

interface Ways<Entry> {
  /** Whether the own change was made after the stored one. */
  readonly isLater: boolean;
  /** The place of an entry, such as a gap in a text. Without it, each entry is either there or not. */
  readonly placeOf?: (entry: Entry) => unknown;
}

/** The entries of a list change apart from each other. */
export function layList<Entry>(
  stored: readonly Entry[],
  { now, before, hasArrived }: Change<readonly Entry[]>,
  { isLater, placeOf = idOf }: Ways<Entry>,
): readonly Entry[] {
  const isStored = (list: readonly Entry[]) =>
    list.length === stored.length &&
    list.every((entry, index) => {
      const other = stored[index] as Entry;
      return isSame(entry, other) && placeOf(entry) === placeOf(other);
    });
  // Keeps the order in which a person has picked.
  if (before.some(isStored)) return now;
  const at = (list: readonly Entry[], place: unknown) => list.find((entry) => placeOf(entry) === place);
  const places = new Set([...stored, ...now].map(placeOf));
  return [...places].flatMap((place) => {
    const own = at(now, place);
    const change = { now: own, before: before.map((list) => at(list, place)), hasArrived };
    return lay(at(stored, place), change, (other) => (own && (isLater || !other) ? own : other)) ?? [];
  });
}
