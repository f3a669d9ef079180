import { CloudError, type Query, type Write } from '../types';
import type { KnownDocuments } from './known';
import type { Sdk } from './project';
import type { DocumentReference, QueryConstraint } from './sdk';
import { toStored, toStoredFields } from './values';

const isValues = <Value>(start: object | readonly Value[]): start is readonly Value[] => Array.isArray(start);

/** Our query in the library's own form. */
export async function toQuery(query: Query<unknown>, known: KnownDocuments, sdk: Sdk) {
  const { collection, where = [], orderBy = [], startAfter, limit } = query;
  const constraints: QueryConstraint[] = [];
  for (const [field, is, value] of where) {
    if (value === undefined) throw new CloudError('invalid');
    constraints.push(sdk.where(field, is, toStored(value, sdk)));
  }
  constraints.push(...orderBy.map(([field, direction]) => sdk.orderBy(field, direction)));
  if (startAfter) {
    if (isValues(startAfter) && startAfter.length > orderBy.length) throw new CloudError('invalid');
    const start = isValues(startAfter) ? startAfter : [await known.snapshotOf(startAfter, collection, sdk)];
    constraints.push(sdk.startAfter(...start));
  }
  if (limit) constraints.push(sdk.limit(limit));
  return sdk.query(sdk.collection(sdk.documents, collection), ...constraints);
}

/** What a batch and a transaction have in common. */
interface Batch {
  set(ref: DocumentReference, fields: object, options: { readonly merge?: boolean }): unknown;
  update(ref: DocumentReference, fields: object): unknown;
  delete(ref: DocumentReference): unknown;
}

export function put(writes: readonly Write[], batch: Batch, sdk: Sdk) {
  for (const write of writes) {
    if ('delete' in write) batch.delete(sdk.doc(sdk.documents, write.delete.$ref));
    else if ('update' in write)
      batch.update(sdk.doc(sdk.documents, write.update.$ref), toStoredFields(write.fields, sdk));
    else {
      // For iPhones' library `merge: false` is a merge too.
      const options = write.merge ? { merge: true } : {};
      batch.set(sdk.doc(sdk.documents, write.set.$ref), toStoredFields(write.fields, sdk), options);
    }
  }
}

/** Does all of the writes or none. Without a connection they wait on the device. */
export function commit(writes: readonly Write[], sdk: Sdk): Promise<void> {
  const batch = sdk.writeBatch(sdk.documents);
  put(writes, batch, sdk);
  return batch.commit();
}

/** Like `commit`, but fails without a connection: a transaction never waits on the device. */
export const commitNow = (writes: readonly Write[], sdk: Sdk): Promise<void> =>
  sdk.transact(sdk.documents, async (transaction) => put(writes, transaction, sdk));
