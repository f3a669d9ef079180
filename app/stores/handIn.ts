import { failedWith } from '@/platform/cloud';
import { whenKnown } from './reads';

/** Handing in: it is on its way, has to wait for a connection, or was refused. Its page is covered meanwhile. */
export type HandingIn = 'going' | 'waiting' | 'refused' | null;

/** Brings a work to the school. Without a connection it waits for one and goes on by itself; else it fails. */
export const handIn = <Result>(
  store: { handingIn: HandingIn },
  isWanted: () => boolean,
  bring: () => Promise<Result>,
): Promise<Result> =>
  whenKnown(async () => {
    store.handingIn = 'going';
    try {
      return await bring();
    } catch (error) {
      if (isWanted()) store.handingIn = failedWith('offline', error) ? 'waiting' : 'refused';
      throw error;
    }
  }, isWanted);
