import { useSyncExternalStore } from 'react';

/** So many milliseconds pictures wait at most. */
const PATIENCE = 8000;

let waits = false;
const pictures = new Set<() => void>();

function setWaits(now: boolean) {
  waits = now;
  pictures.forEach((hear) => hear());
}

/**
 * Makes stored pictures wait until this code is loaded. On a slow connection they would hold up the page that somebody
 * opens next by many seconds.
 */
export function loadBeforePictures(code: Promise<unknown>) {
  const timer = setTimeout(setWaits, PATIENCE, false);
  setWaits(true);
  void code.finally(() => {
    clearTimeout(timer);
    setWaits(false);
  });
}

function follow(hear: () => void) {
  pictures.add(hear);
  return () => void pictures.delete(hear);
}

/** Whether stored pictures may be loaded now. */
export const usePictureTurn = () => !useSyncExternalStore(follow, () => waits);
