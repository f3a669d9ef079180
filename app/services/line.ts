import { logFailure } from '@/foundation/log';
import { cloud, failedWith, type Release } from '@/platform/cloud';

/** Milliseconds without a connection before the app speaks of it. */
const PATIENCE = 3000;
/** Milliseconds after which whoever waits for an answer doubts the connection. */
const DOUBT = 8000;
/** Documents and presence each have their own connection, and these return one after the other. */
const PAUSE = 1000;

const line: { isThere?: boolean; isLost: boolean; isWatched: boolean } = { isLost: false, isWatched: false };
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

/** Whether the school can be reached right now. As long as nobody knows, it is taken to be. */
export const isLineThere = () => line.isThere ?? true;

/** Whether it could not be reached for long enough to say so. */
export const isLineLost = () => line.isLost;

/** Calls back whenever `isLineLost` changes. */
export function followLine(hear: () => void): Release {
  if (!line.isWatched) watch();
  followers.add(hear);
  return () => void followers.delete(hear);
}

/** For whoever got no answer: the connection may be dead without having broken. */
export function checkLine() {
  if (line.isThere) cloud.presence.checkConnection().catch((error) => logFailure('line', error));
}

/** Call it while something is read. */
export function whileWaiting(): Release {
  const timer = setInterval(checkLine, DOUBT);
  return () => clearInterval(timer);
}

/**
 * Calls back a moment after the connection has returned, each time until it is released. With `failures` it also calls
 * when the connection was never lost, but after a pause that doubles with each failure, so that the server is not asked
 * without end.
 */
export function whenLineIsBack(act: () => void, failures?: number): Release {
  if (failures !== undefined) checkLine();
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

/** For reads whose failure no page shows: one that fails without a connection is repeated when there is one. */
export async function retryWhenOnline<Result>(
  read: () => Promise<Result>,
  isWanted: () => boolean,
  failures = 0,
): Promise<Result> {
  try {
    return await read();
  } catch (error) {
    if (!failedWith('offline', error)) throw error;
    await new Promise<void>((resolve) => {
      const release = whenLineIsBack(() => {
        release();
        resolve();
      }, failures);
    });
    if (!isWanted()) throw error;
    return retryWhenOnline(read, isWanted, failures + 1);
  }
}
