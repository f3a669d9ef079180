import type { Release } from '@/platform/cloud/types';

/** What each store is doing, by the flag that shows it. Kept outside the stores, since no view draws it. */
const running = new WeakMap<object, Map<unknown, symbol>>();

const workOf = (store: object) => {
  const work = running.get(store) ?? new Map<unknown, symbol>();
  running.set(store, work);
  return work;
};

/**
 * Raises a busy flag while the work runs and lowers it on every path. A later call for the same flag takes over:
 * the earlier one then hears `false` from `isCurrent` and must leave the store alone.
 */
export async function loading<Flag extends string, Result>(
  store: Record<Flag, boolean>,
  flag: Flag,
  work: (isCurrent: () => boolean) => Promise<Result>,
): Promise<Result> {
  const mine = Symbol();
  workOf(store).set(flag, mine);
  const isCurrent = () => workOf(store).get(flag) === mine;
  store[flag] = true;
  try {
    return await work(isCurrent);
  } finally {
    if (isCurrent()) {
      workOf(store).delete(flag);
      store[flag] = false;
    }
  }
}

/** The same for what must not happen twice, such as sending: a call while one runs does nothing. */
export async function once<Flag extends string, Result>(
  store: Record<Flag, boolean>,
  flag: Flag,
  work: (isCurrent: () => boolean) => Promise<Result>,
): Promise<Result | undefined> {
  if (workOf(store).has(flag)) return undefined;
  return loading(store, flag, work);
}

/** For works that must not overlap: each begins when the one before it has ended, however it did. */
export function oneByOne() {
  let last: Promise<unknown> = Promise.resolve();
  return function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const result = last.then(work);
    last = result.catch(() => {});
    return result;
  };
}

/** For reads that show no flag: whether nobody has asked for the same again, nor signed out. */
export function latest(store: object, what: string): () => boolean {
  const mine = Symbol();
  workOf(store).set(what, mine);
  return () => workOf(store).get(what) === mine;
}

/** For work that nobody waits for any more, such as that of a page that closed: it finds that it is no longer current. */
export function drop<Flag extends string>(store: Record<Flag, boolean>, flag: Flag) {
  running.get(store)?.delete(flag);
  store[flag] = false;
}

/** After a change of account: whatever is still under way finds that it is no longer current. */
export const forget = (store: object) => void running.delete(store);

/** Whether what an action began with (the account, the class, the item) is still there when it goes on. */
export function same(...what: (() => unknown)[]): () => boolean {
  const before = what.map((read) => read());
  return () => what.every((read, index) => Object.is(read(), before[index]));
}

/** The watchers of a store, one of each kind at most. */
export class Watchers {
  private held = new Map<string | symbol, Release>();
  private readonly parts: Watchers[] = [];

  /** Releases the former watcher of this kind, then opens the new one. */
  hold(kind: string | symbol, open: () => Release): Release {
    this.release(kind);
    const release = open();
    this.held.set(kind, release);
    return () => {
      if (this.held.get(kind) === release) this.held.delete(kind);
      release();
    };
  }

  /** Leaves a watcher of this kind as it is, when there is one. */
  ensure(kind: string, open: () => Release) {
    if (!this.held.has(kind)) this.hold(kind, open);
  }

  release(...kinds: (string | symbol)[]) {
    for (const kind of kinds) {
      this.held.get(kind)?.();
      this.held.delete(kind);
    }
  }

  /** Watchers that may end before the others, such as those of the class that is open. */
  part(): Watchers {
    const part = new Watchers();
    this.parts.push(part);
    return part;
  }

  releaseAll() {
    this.release(...this.held.keys());
    this.parts.forEach((part) => part.releaseAll());
  }
}
