import { failedWith } from '@/platform/cloud';
import { retryWhenOnline } from './reads';

/**
 * The state of a work that is being handed in: it is sent, waits for a connection, or was refused. Until it is done,
 * the page is covered.
 */
export type HandingIn = 'going' | 'waiting' | 'refused' | null;

/**
 * Sends a work to the school. Without a connection it waits for one and continues by itself; any other failure is
 * passed on.
 */
export const handIn = <Result>(
  store: { handingIn: HandingIn },
  isWanted: () => boolean,
  bring: () => Promise<Result>,
): Promise<Result> =>
  retryWhenOnline(async () => {
    store.handingIn = 'going';
    try {
      return await bring();
    } catch (error) {
      if (isWanted()) store.handingIn = failedWith('offline', error) ? 'waiting' : 'refused';
      throw error;
    }
  }, isWanted);
