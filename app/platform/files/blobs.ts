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

/** The browser's own shelf for files. It also stands where the newer ones are refused, such as on a page without TLS. */
export const blobs = {
  get: (path: string): Promise<Blob | undefined> => ask('readonly', (store) => store.get(path)),
  put: (path: string, blob: Blob) => ask('readwrite', (store) => store.put(blob, path)),
  paths: async (folder: string) => (await ask('readonly', (store) => store.getAllKeys(below(folder)))).map(String),
  async remove(path: string) {
    await ask('readwrite', (store) => store.delete(path));
    await ask('readwrite', (store) => store.delete(below(path)));
  },
};
