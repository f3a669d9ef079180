import { logFailure } from '@/foundation/log';
import { cloud, type Write } from '@/platform/cloud';

/**
 * Writes, and tells whether that was refused: for those who say so themselves. Without a line it goes out later, and
 * nobody hears how that ended. What a person sends belongs into the outbox.
 */
export const tryToWrite = (what: string, ...writes: readonly Write[]): Promise<boolean> =>
  cloud.write(...writes).then(
    () => true,
    (error) => {
      logFailure(what, error);
      return false;
    },
  );
