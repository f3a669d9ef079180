import { logFailure } from '@/foundation/log';
import { cloud, type Write } from '@/platform/cloud';

/** Writes, and tells whether that worked: for those who say so themselves when it did not. */
export const tryToWrite = (what: string, ...writes: readonly Write[]): Promise<boolean> =>
  cloud.write(...writes).then(
    () => true,
    (error) => {
      logFailure(what, error);
      return false;
    },
  );
