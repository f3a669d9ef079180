import type { Storage } from '../../storage/types';
import { checkWrite } from '../checkWrite';
import { newId } from '../newId';
import { withNews } from '../news';
import { hasEmptyKey, idOf } from '../places';
import { withPatience } from '../patience';
import {
  type Answer,
  type Document,
  type DocumentRef,
  type Documents,
  type Found,
  type Query,
  type Source,
  type Write,
} from '../types';
import { createDocumentStore } from './documentStore';
import { isOvertaken, toCloudError } from './failures';
import { KnownDocuments, onlyNews } from './known';
import type { Sdk, WithSdk } from './project';
import { commit, commitNow, put, toQuery } from './queries';
import type { DocumentSnapshot, QuerySnapshot } from './sdk';

const missing = (ref: DocumentRef<unknown>, fromCache: boolean) => ({
  id: idOf(ref.$ref),
  fields: null,
  fromCache,
});
const NOTHING = { documents: [], fromCache: false };

export function createDocuments(withSdk: WithSdk, storage: Storage): Documents {
  const known = new KnownDocuments();
  const store = createDocumentStore(withSdk, storage);

  // The stored data gets its type here, from the reference or the query, and nowhere else.
  const toDocument = <Stored>(snapshot: DocumentSnapshot, sdk: Sdk): Document<Stored> => ({
    id: snapshot.id,
    fields: snapshot.exists() ? (known.recall(snapshot, sdk).fields as Stored) : null,
    fromCache: snapshot.metadata.fromCache,
  });
  const toAnswer = <Stored>({ docs, metadata }: QuerySnapshot, sdk: Sdk): Answer<Stored> => ({
    documents: docs.map((snapshot) => known.recall(snapshot, sdk) as Found<Stored>),
    fromCache: metadata.fromCache,
  });

  async function get<Stored>(ref: DocumentRef<Stored>, source: Source = 'any'): Promise<Document<Stored>> {
    if (hasEmptyKey(ref.$ref)) return missing(ref, false);
    return store.read(async (sdk) => {
      const read = { any: sdk.getDoc, cache: sdk.getDocFromCache, server: sdk.getDocFromServer }[source];
      try {
        return toDocument<Stored>(await read(sdk.doc(sdk.documents, ref.$ref)), sdk);
      } catch (error) {
        // For the library a document that is missing in the cache is a failure, but an empty answer to a query is not.
        if (source === 'server' || toCloudError(error).code !== 'offline') throw error;
        return missing(ref, true);
      }
    });
  }

  async function find<Stored>(query: Query<Stored>, source: Source = 'any'): Promise<Answer<Stored>> {
    if (hasEmptyKey(query.collection)) return NOTHING;
    return store.read(async (sdk) => {
      const read = { any: sdk.getDocs, cache: sdk.getDocsFromCache, server: sdk.getDocsFromServer }[source];
      return toAnswer<Stored>(await read(await toQuery(query, known, sdk)), sdk);
    });
  }

  const watch: Documents['watch'] = (ref, onChange, onFailure) =>
    store.watch((sdk, fail) => {
      if (hasEmptyKey(ref.$ref)) {
        onChange(missing(ref, false));
        return () => {};
      }
      const tell = onlyNews(({ fields }) => [fields], onChange);
      return sdk.onSnapshot(
        sdk.doc(sdk.documents, ref.$ref),
        { includeMetadataChanges: true },
        (snapshot) => tell(toDocument(snapshot, sdk)),
        (error) => fail(toCloudError(error)),
      );
    }, onFailure);

  const watchQuery: Documents['watchQuery'] = (query, onChange, onFailure) =>
    store.watch(async (sdk, fail) => {
      if (hasEmptyKey(query.collection)) {
        onChange(NOTHING);
        return () => {};
      }
      const tell = onlyNews(({ documents }) => documents, onChange);
      return sdk.onSnapshot(
        await toQuery(query, known, sdk),
        { includeMetadataChanges: true },
        (snapshot) => tell(toAnswer(snapshot, sdk)),
        (error) => fail(toCloudError(error)),
      );
    }, onFailure);

  async function write(...writes: readonly Write[]) {
    writes.forEach(checkWrite);
    return store.write((sdk) =>
      withPatience(
        commit(writes, sdk).then(() => 'saved' as const),
        () => 'pending' as const,
      ),
    );
  }

  async function bring<Stored>(
    ref: DocumentRef<Stored> | undefined,
    make: (stored: Stored | null) => Promise<readonly Write[]>,
    tries = 5,
  ): Promise<void> {
    if (!ref) {
      const writes = await make(null);
      writes.forEach(checkWrite);
      return store.write((sdk) => commitNow(writes, sdk));
    }
    checkWrite({ delete: ref });
    try {
      await store.write((sdk) =>
        sdk.transact(sdk.documents, async (transaction) => {
          const now = await transaction.get(sdk.doc(sdk.documents, ref.$ref));
          const writes = await make(toDocument<Stored>(now as DocumentSnapshot, sdk).fields);
          writes.forEach(checkWrite);
          put(writes, transaction, sdk);
        }),
      );
    } catch (error) {
      if (tries > 1 && isOvertaken(error)) return bring(ref, make, tries - 1);
      throw error;
    }
  }

  return {
    get,
    find,
    watch,
    watchQuery,
    write,
    bring,
    ...withNews({ bring, watch }),
    newId,
    clearCache: store.clearCache,
  };
}
