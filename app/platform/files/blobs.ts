const NAME = 'files';

const done = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

let opening: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  const request = indexedDB.open(NAME, 1);
  request.onupgradeneeded = () => request.result.createObjectStore(NAME);
  return done(request);
}

async function ask<T>(mode: IDBTransactionMode, work: (blobs: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  opening ??= open();
  // A browser that refused once may agree later.
  const database = await opening.catch((error) => {
    opening = undefined;
    throw error;
  });
  return done(work(database.transaction(NAME, mode).objectStore(NAME)));
}

/** All paths below a folder. */
const below = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`);

/** Private windows refuse to store files. There, these last until the app is closed. */
const unstored = new Map<string, Blob>();

/** The browser's own shelf for files. It also stands where the newer ones are refused, such as on a page without TLS. */
export const blobs = {
  get: async (path: string): Promise<Blob | undefined> =>
    unstored.get(path) ?? ask('readonly', (store) => store.get(path)),
  async put(path: string, blob: Blob) {
    unstored.delete(path);
    try {
      await ask('readwrite', (store) => store.put(blob, path));
    } catch (error) {
      // A full disk is another matter: a film that was kept for later would be gone.
      if (error instanceof DOMException && error.name === 'QuotaExceededError') throw error;
      unstored.set(path, blob);
    }
  },
  async paths(folder: string) {
    const stored = (await ask('readonly', (store) => store.getAllKeys(below(folder)))).map(String);
    const others = [...unstored.keys()].filter((path) => path.startsWith(`${folder}/`));
    return [...new Set([...stored, ...others])];
  },
  async remove(path: string) {
    for (const each of [...unstored.keys()]) if (each === path || each.startsWith(`${path}/`)) unstored.delete(each);
    await ask('readwrite', (store) => store.delete(path));
    await ask('readwrite', (store) => store.delete(below(path)));
  },
};
