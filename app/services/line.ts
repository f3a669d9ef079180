import { cloud, CloudError, type Release } from '@/platform/cloud';

/** A line that comes back sooner is not worth a word. */
const PATIENCE = 3000;
/** The parts of the cloud come back one after the other. */
const PAUSE = 1000;

const line = { isThere: true, isLost: false, isWatched: false };
const followers = new Set<() => void>();

function watch() {
  let patience: ReturnType<typeof setTimeout>;
  const tell = (isLost: boolean) => {
    line.isLost = isLost;
    followers.forEach((hear) => hear());
  };
  line.isWatched = true;
  cloud.presence.watchConnection((isConnected) => {
    clearTimeout(patience);
    line.isThere = isConnected;
    if (isConnected) tell(false);
    else patience = setTimeout(tell, PATIENCE, true);
  });
}

/** Whether there is a line to the school at this moment. */
export const isLineThere = () => line.isThere;

/** Whether it has been gone for long enough to say so. */
export const isLineLost = () => line.isLost;

/** Hears whenever `isLineLost` changes. */
export function followLine(hear: () => void): Release {
  if (!line.isWatched) watch();
  followers.add(hear);
  return () => void followers.delete(hear);
}

/**
 * Acts a moment after the line is back, each time until it is released. With `failures`, a line that is there already will
 * do as well: after so many failures in a row, after a pause that each of them doubles. So nobody asks without end.
 */
export function whenLineIsBack(act: () => void, failures?: number): Release {
  let wasLost = false;
  let pause: ReturnType<typeof setTimeout>;
  const release = cloud.presence.watchConnection((isConnected) => {
    clearTimeout(pause);
    if (!isConnected) wasLost = true;
    else if (wasLost) pause = setTimeout(act, PAUSE);
    else if (failures !== undefined) pause = setTimeout(act, PAUSE * 2 ** failures);
  });
  return () => {
    clearTimeout(pause);
    release();
  };
}

/** For what nobody sees fail on a page: a read that fails without a line is made again when there is one. */
export async function whenKnown<Result>(
  read: () => Promise<Result>,
  isWanted: () => boolean,
  failures = 0,
): Promise<Result> {
  try {
    return await read();
  } catch (error) {
    if (!(error instanceof CloudError && error.code === 'offline')) throw error;
    await new Promise<void>((resolve) => {
      const release = whenLineIsBack(() => {
        release();
        resolve();
      }, failures);
    });
    if (!isWanted()) throw error;
    return whenKnown(read, isWanted, failures + 1);
  }
}
