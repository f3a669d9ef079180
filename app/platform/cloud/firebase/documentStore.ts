import type { Storage } from '../../storage/types';
import { newId } from '../newId';
import { CloudError, failedWith, type Release } from '../types';
import { lazily, listen } from './lazily';
import type { Sdk, WithSdk } from './project';

/** Storage key that a tab writes after it has emptied the store, so that the other tabs hear of it. */
const EMPTIED = 'FIREBASE_STORE_EMPTIED';

type Open = (sdk: Sdk) => Promise<Sdk['documents']>;

type Fail = (error: CloudError) => void;

/**
 * Only one tab of a browser talks to the server, for all of them. It may learn this many milliseconds later that
 * another tab has signed in. Until then the server refuses reads, so they are tried again.
 */
const SETTLING = 3000;
const PAUSE = 500;

const accountIn = ({ auth }: Sdk) => auth.currentUser?.uid;

/**
 * The documents that the library keeps on the device. To empty its store it has to close it, and what was asked for at
 * that moment never gets an answer. So reads and watches begin again when the store is open again.
 */
export function createDocumentStore(withSdk: WithSdk, storage: Storage) {
  let opening: Promise<unknown> = Promise.resolve();
  const running = new Set<() => void>();
  let changedAt = 0;

  const withAccount = lazily(() =>
    withSdk((sdk) => {
      sdk.onAuthStateChanged(sdk.auth, () => (changedAt = Date.now()));
      return sdk;
    }),
  );
  const withStore: WithSdk = async (work) => {
    await opening;
    return withAccount(work);
  };
  const isTooEarly = (error: CloudError) => failedWith('denied', error) && Date.now() < changedAt + SETTLING;

  const read: WithSdk = (ask) =>
    new Promise((resolve, reject) => {
      const asker = withSdk(accountIn);
      const again = async () => {
        running.delete(again);
        // After a change of account, the answer is for the former person and must not be stored in the cache that was
        // just emptied.
        if ((await asker) === (await withSdk(accountIn))) resolve(read(ask));
        else reject(new CloudError('denied'));
      };
      running.add(again);
      void withStore(ask)
        .then(resolve, (error) => (isTooEarly(error) ? setTimeout(again, PAUSE) : reject(error)))
        .finally(() => running.delete(again));
    });

  function watch(begin: (sdk: Sdk, fail: Fail) => Release | Promise<Release>, onFailure?: Fail): Release {
    const fail: Fail = (error) => {
      if (isTooEarly(error)) setTimeout(() => running.has(again) && again(), PAUSE);
      else onFailure?.(error);
    };
    const start = () => listen(withStore, (sdk) => begin(sdk, fail), fail);
    let end = start();
    const again = () => {
      end();
      end = start();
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

  // Emptying the store in one tab closes it in all others.
  globalThis.addEventListener?.('storage', ({ key }) => {
    if (key === EMPTIED) void openAnew((sdk) => sdk.reopenDocuments(sdk)).catch(() => {});
  });

  async function clearCache() {
    await openAnew((sdk) => sdk.emptyDocuments(sdk));
    await storage.set(EMPTIED, newId());
  }

  return { read, write: withStore, watch, clearCache };
}
