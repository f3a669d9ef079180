/*
 * Replays the writes that the app has collected, in their order, on a batch or a transaction. It
 * only queues them: committing is left to the caller.
 */
import { doc, type DocumentReference, type Firestore } from 'firebase/firestore';
import type { System } from './half';
import { fromSentFields, type SentFields } from './values';

export interface SentWrite {
  readonly type: 'SET' | 'UPDATE' | 'DELETE';
  readonly path: string;
  readonly data?: SentFields;
  readonly options?: { readonly merge?: boolean };
}

/** What a batch and a transaction have in common. */
interface Batch {
  /**
   * Only these three methods are asked for, so one function serves both.
   */
  set(ref: DocumentReference, fields: object, options: { readonly merge?: boolean }): unknown;
  update(ref: DocumentReference, fields: object): unknown;
  delete(ref: DocumentReference): unknown;
}

export function putWrites(writes: readonly SentWrite[], batch: Batch, documents: Firestore, system: System) {
  // A write without data or options counts as having empty ones. With `{ merge: false }`, a `SET`
  // merges on `ios` and replaces the document elsewhere.
  for (const { type, path, data = {}, options = {} } of writes) {
    const ref = doc(documents, path);
    const fields = fromSentFields(data, documents);
    // On iPhones the library only asks whether the option is there.
    const merge = system === 'ios' ? 'merge' in options : !!options.merge;
    if (type === 'DELETE') batch.delete(ref);
    else if (type === 'UPDATE') batch.update(ref, fields);
    else batch.set(ref, fields, { merge });
  }
}
