import type { Session } from './types';

export type * from './types';

const texts = new Map<string, string>();

export const session: Session = {
  get: (key) => texts.get(key) ?? null,
  set: (key, text) => void texts.set(key, text),
  remove: (key) => void texts.delete(key),
};
