import type { OneAtATime } from './types';

const last = new Map<string, Promise<unknown>>();

export const oneAtATime: OneAtATime = (name, work) => {
  const mine = (last.get(name) ?? Promise.resolve()).then(work, work);
  last.set(name, mine);
  const leave = () => {
    if (last.get(name) === mine) last.delete(name);
  };
  mine.then(leave, leave);
  return mine;
};
