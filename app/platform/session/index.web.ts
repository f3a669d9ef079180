import type { Session } from './types';

export type * from './types';

/** Browsers that keep nothing refuse each call. */
function tried<Result>(work: () => Result): Result | null {
  try {
    return work();
  } catch {
    return null;
  }
}

export const session: Session = {
  get: (key) => tried(() => sessionStorage.getItem(key)),
  set: (key, text) => void tried(() => sessionStorage.setItem(key, text)),
  remove: (key) => void tried(() => sessionStorage.removeItem(key)),
};
