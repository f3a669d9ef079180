import type { Storage } from '../../storage/types';
import { newId } from '../newId';
import type { CloudError, Release } from '../types';
import { listen } from './lazily';
import type { Sdk, WithSdk } from './project';

/** Written by the tab that emptied the store, for the other tabs of the browser. */
const EMPTIED = 'FIREBASE_STORE_EMPTIED';

type Open = (sdk: Sdk) => Promise<Sdk['documents']>;

/**
 * The documents that the library keeps on the device. It can only empty its store by closing it, and whatever was asked
 * for at that moment gets no answer any more. So reads and watches begin again when the store is open anew.
 */
export function createDocumentStore(withSdk: WithSdk, storage: Storage) {
  let opening: Promise<unknown> = Promise.resolve();
  const running = new Set<() => void>();

  const withStore: WithSdk = async (work) => {
    await opening;
    return withSdk(work);
  };

  const read: WithSdk = (ask) =>
    new Promise((resolve, reject) => {
      const again = () => {
        running.delete(again);
        resolve(read(ask));
      };
      running.add(again);
      void withStore(ask)
        .then(resolve, reject)
        .finally(() => running.delete(again));
    });

  function watch(begin: (sdk: Sdk) => Release | Promise<Release>, onFailure?: (error: CloudError) => void): Release {
    let end = listen(withStore, begin, onFailure);
    const again = () => {
      end();
      end = listen(withStore, begin, onFailure);
    };
    running.add(again);
    return () => {
      running.delete(again);
      end();
    };
  }

  function openAnew(open: Open): Promise<void> {
    const opened = withStore(async (sdk) => {
      sdk.documents = await open(sdk);
    });
    opening = opened.catch(() => {});
    [...running].forEach((again) => again());
    return opened;
  }

  // Emptying the store in one tab closes it in all of them.
  globalThis.addEventListener?.('storage', ({ key }) => {
    if (key === EMPTIED) void openAnew((sdk) => sdk.reopenDocuments(sdk)).catch(() => {});
  });

  async function clearCache() {
    await openAnew((sdk) => sdk.emptyDocuments(sdk));
    await storage.set(EMPTIED, newId());
  }

  return { read, write: withStore, watch, clearCache };
}
