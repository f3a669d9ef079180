import { compareShallow, compareStructural } from 'mobx';
import type { Found } from '../types';
import type { Sdk } from './project';
import type { QueryDocumentSnapshot } from './sdk';
import { fromStoredFields } from './values';

/** The documents that were read, for as long as something uses them. */
export class KnownDocuments {
  private readonly found = new Map<string, WeakRef<Found>>();
  private readonly snapshots = new WeakMap<object, QueryDocumentSnapshot>();

  /** Gives the same object as before unless its document changed, so that rows are not drawn anew. */
  recall(snapshot: QueryDocumentSnapshot, sdk: Sdk): Found {
    const { path } = snapshot.ref;
    const fields = fromStoredFields(snapshot.data({ serverTimestamps: 'estimate' }), sdk);
    let found = this.found.get(path)?.deref();
    if (!found || !compareStructural(found.fields, fields)) {
      found = { id: snapshot.id, fields };
      this.found.set(path, new WeakRef(found));
    }
    this.snapshots.set(found, snapshot);
    return found;
  }

  /** The library continues a list only after a snapshot of its own: its timestamps are finer than a `Date`. */
  async snapshotOf(found: Found<unknown>, collection: string, sdk: Sdk) {
    return this.snapshots.get(found) ?? (await sdk.getDoc(sdk.doc(sdk.documents, collection, found.id)));
  }
}

/** Passes on an answer when its contents are new, or when the server confirms what so far came from the cache. */
export function onlyNews<Told extends { readonly fromCache: boolean }>(
  contents: (told: Told) => readonly unknown[],
  tell: (told: Told) => void,
): (told: Told) => void {
  let last: Told | undefined;
  return (told) => {
    const isConfirmed = last?.fromCache && !told.fromCache;
    if (last && !isConfirmed && compareShallow(contents(last), contents(told))) return;
    last = told;
    tell(told);
  };
}
