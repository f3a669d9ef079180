import {
  disableNetwork,
  doc,
  type DocumentSnapshot,
  enableNetwork,
  type FirestoreError,
  getDoc,
  getDocFromCache,
  getDocFromServer,
  getDocs,
  getDocsFromCache,
  getDocsFromServer,
  onSnapshot,
  type QuerySnapshot,
  terminate,
  writeBatch,
} from 'firebase/firestore';
import { appIn, type Apps, type Script } from './apps';
import { answer, failure, toFailure } from './failures';
import type { System } from './half';
import { type SentQuery, toQuery } from './queries';
import { toSentFields } from './values';
import { putWrites, type SentWrite } from './writes';

type Source = { readonly source?: 'default' | 'cache' | 'server' } | undefined;

export const toSentDocument = (snapshot: DocumentSnapshot) => ({
  path: snapshot.ref.path,
  exists: snapshot.exists(),
  data: snapshot.exists() ? toSentFields(snapshot.data({ serverTimestamps: 'estimate' })) : undefined,
  metadata: [snapshot.metadata.fromCache, snapshot.metadata.hasPendingWrites],
});

const toSentAnswer = ({ docs, metadata }: QuerySnapshot) => ({
  source: 'get',
  changes: [],
  documents: docs.map(toSentDocument),
  metadata: [metadata.fromCache, metadata.hasPendingWrites],
});

/** What is watched, by the numbers that the JavaScript half has for it. */
class Watches {
  private readonly ends = new Map<number, () => void>();

  constructor(
    private readonly event: string,
    private readonly script: Script,
  ) {
    script.onEnd(() => this.ends.forEach((end) => end()));
  }

  begin(
    [appName, databaseId, listenerId]: readonly [string, string, number],
    watch: (hear: (snapshot: object) => void, fail: (error: FirestoreError) => void) => () => void,
  ) {
    const say = (body: object) => this.script.tell(this.event, { appName, databaseId, listenerId, body });
    const end = watch(
      (snapshot) => say({ snapshot }),
      (error) => say({ error: toFailure(error).userInfo }),
    );
    this.ends.set(listenerId, end);
  }

  end(listenerId: number) {
    this.ends.get(listenerId)?.();
    this.ends.delete(listenerId);
  }
}

export function createDocuments(apps: Apps, script: Script, system: System) {
  const ofDocuments = new Watches('firestore_document_sync_event', script);
  const ofQueries = new Watches('firestore_collection_sync_event', script);
  const open = (name: string) => appIn(apps, name).documents;
  // With the app, its connections end too.
  script.onEnd(() => apps.forEach((app) => void app.reconnect().catch(() => {})));

  const RNFBFirestoreModule = {
    settings: async () => {},
    disableNetwork: (name: string) => answer(() => disableNetwork(open(name))),
    enableNetwork: (name: string) => answer(() => enableNetwork(open(name))),
    terminate: (name: string) =>
      answer(async () => {
        const documents = open(name);
        appIn(apps, name).closeDocuments();
        await terminate(documents);
      }),
    async clearPersistence(name: string) {
      if (appIn(apps, name).areDocumentsOpen)
        throw failure('failed-precondition', 'Something has opened the documents again.');
      open(name);
    },
  };

  const RNFBFirestoreCollectionModule = {
    collectionGet: (name: string, _database: string, path: string, _kind: string, ...rest: [...SentQuery, Source]) =>
      answer(async () => {
        const [filters, orders, options, how] = rest;
        const read = { default: getDocs, cache: getDocsFromCache, server: getDocsFromServer }[how?.source ?? 'default'];
        return toSentAnswer(await read(toQuery(open(name), path, [filters, orders, options])));
      }),
    collectionOnSnapshot(
      name: string,
      database: string,
      path: string,
      _kind: string,
      ...[filters, orders, options, id, how]: [...SentQuery, number, { readonly includeMetadataChanges: boolean }]
    ) {
      const query = toQuery(open(name), path, [filters, orders, options]);
      ofQueries.begin([name, database, id], (hear, fail) =>
        onSnapshot(query, how, (snapshot) => hear(toSentAnswer(snapshot)), fail),
      );
    },
    collectionOffSnapshot: (_name: string, _database: string, id: number) => ofQueries.end(id),
  };

  const RNFBFirestoreDocumentModule = {
    documentGet: (name: string, _database: string, path: string, how: Source) =>
      answer(async () => {
        const read = { default: getDoc, cache: getDocFromCache, server: getDocFromServer }[how?.source ?? 'default'];
        return toSentDocument(await read(doc(open(name), path)));
      }),
    documentOnSnapshot(
      name: string,
      database: string,
      path: string,
      id: number,
      how: { readonly includeMetadataChanges: boolean },
    ) {
      const ref = doc(open(name), path);
      ofDocuments.begin([name, database, id], (hear, fail) =>
        onSnapshot(ref, how, (snapshot) => hear(toSentDocument(snapshot)), fail),
      );
    },
    documentOffSnapshot: (_name: string, _database: string, id: number) => ofDocuments.end(id),
    documentBatch: (name: string, _database: string, writes: readonly SentWrite[]) =>
      answer(async () => {
        const batch = writeBatch(open(name));
        putWrites(writes, batch, open(name), system);
        await batch.commit();
      }),
  };

  return { RNFBFirestoreModule, RNFBFirestoreCollectionModule, RNFBFirestoreDocumentModule };
}
