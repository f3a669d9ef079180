import type { Release } from '@/platform/cloud/types';
import { finishFirst } from '@/platform/version';

/** The latest work of each store, by its flag. It is kept outside the stores, since no view shows it. */
const running = new WeakMap<object, Map<unknown, symbol>>();

const workOf = (store: object) => {
  const work = running.get(store) ?? new Map<unknown, symbol>();
  running.set(store, work);
  return work;
};

/**
 * Raises a busy flag while the work runs, and lowers it in any case. A later call for the same flag takes over: then
 * `isCurrent` gives `false` to the earlier one, which must no longer change the store.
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

/** Like `loading`, for work that must not happen twice, such as sending: a call while one is running does nothing. */
export async function once<Flag extends string, Result>(
  store: Record<Flag, boolean>,
  flag: Flag,
  work: (isCurrent: () => boolean) => Promise<Result>,
): Promise<Result | undefined> {
  if (workOf(store).has(flag)) return undefined;
  return finishFirst(loading(store, flag, work));
}

/** For work that must not overlap: each piece begins when the one before it has ended or failed. */
export function oneByOne() {
  let last: Promise<unknown> = Promise.resolve();
  return function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const result = last.then(work);
    last = result.catch(() => {});
    return result;
  };
}

/**
 * For reads without a flag: tells whether the answer still counts. It doesn't after a later call for the same, or a
 * sign-out.
 */
export function latest(store: object, what: string): () => boolean {
  const mine = Symbol();
  workOf(store).set(what, mine);
  return () => workOf(store).get(what) === mine;
}

/** Ends work whose result is no longer needed, for example when its page closes: `isCurrent` then gives `false`. */
export function drop<Flag extends string>(store: Record<Flag, boolean>, flag: Flag) {
  running.get(store)?.delete(flag);
  store[flag] = false;
}

/** Ends all work of a store, after a change of account: `isCurrent` then gives `false`. */
export const forget = (store: object) => void running.delete(store);

/** Remembers these values (the account, the class, the item), and tells later whether they are still the same. */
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

  /** Opens a watcher of this kind, unless there is one already. */
  ensure(kind: string, open: () => Release) {
    if (!this.held.has(kind)) this.hold(kind, open);
  }

  holds(kind: string): boolean {
    return this.held.has(kind);
  }

  release(...kinds: (string | symbol)[]) {
    for (const kind of kinds) {
      this.held.get(kind)?.();
      this.held.delete(kind);
    }
  }

  /** A group of watchers that can end before the others, such as those of the open class. */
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
