import { onLog } from 'firebase/app';
import { disableNetwork, enableNetwork, type Firestore, waitForPendingWrites } from 'firebase/firestore';

/**
 * When the emulator has several things to tell at once, it sometimes garbles them. The library would ask again only a
 * minute later, but does so at once on a new connection. Pending writes go first, or they would be written twice.
 */
export const askAgainWhenGarbled = (asked: () => Firestore | undefined) =>
  onLog(
    async ({ message }) => {
      const documents = message.includes('RESOURCE_EXHAUSTED') && asked();
      if (!documents) return;
      await waitForPendingWrites(documents);
      await disableNetwork(documents);
      await enableNetwork(documents);
    },
    { level: 'error' },
  );
