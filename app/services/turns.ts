import type { Release } from '@/platform/cloud/types';
import { followLine, isLineLost } from './line';

// On a slow connection everything that is fetched shares one line. What somebody waits for has it first: the code of
// the page that they opened, what this page reads, a running exam. All else takes its turn.

/** Milliseconds that all else waits at most, should an answer never come. */
const PATIENCE = 30_000;
/** A page whose code has come starts to read a moment later. */
const PAUSE = 30;

let waits = 0;
const others = new Set<() => void>();

/** Whether nobody waits for anything. Without a connection, what the device has is shown at once. */
export const isLineFree = () => waits === 0 || isLineLost();

function letOthersGo() {
  for (const act of others) {
    if (!isLineFree()) return;
    others.delete(act);
    act();
  }
}

/** Somebody waits for this. */
export function comesFirst<Work extends Promise<unknown>>(work: Work): Work {
  const end = () => {
    if (!timer) return;
    clearTimeout(timer);
    timer = undefined;
    waits--;
    setTimeout(letOthersGo, PAUSE);
  };
  let timer: ReturnType<typeof setTimeout> | undefined = setTimeout(end, PATIENCE);
  waits++;
  void work.then(end, end);
  return work;
}

let followsLine = false;

/** Acts once nobody waits for anything, unless it was released before. */
export function whenLineIsFree(act: () => void): Release {
  if (isLineFree()) {
    act();
    return () => {};
  }
  if (!followsLine) followLine(letOthersGo);
  followsLine = true;
  const turn = () => act();
  others.add(turn);
  return () => void others.delete(turn);
}

export const untilLineIsFree = () => new Promise<void>((resolve) => void whenLineIsFree(resolve));
