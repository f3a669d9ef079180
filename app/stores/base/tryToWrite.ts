import { logFailure } from '@/foundation/log';
import { cloud, type Write } from '@/platform/cloud';

/**
 * Writes, and returns whether that worked, so that the caller can tell the person. Without a connection the write is
 * sent later, and nobody is told if it is refused then. For things that people send, use the outbox.
 */
export const tryToWrite = (what: string, ...writes: readonly Write[]): Promise<boolean> =>
  cloud.write(...writes).then(
    () => true,
    (error) => {
      logFailure(what, error);
      return false;
    },
  );
