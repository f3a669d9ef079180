import type { Keyed } from '../records/common';
import type { Answer, Document, Found } from '@/platform/cloud/types';

/** The fields of a document, and its id. If it has a field named `id`, that one wins. */
export type Identified<Stored> = { readonly id: string } & Stored;

// Gives the same object for the same fields, which the cloud keeps until the document changes. Otherwise every row
// would be drawn anew.
const records = new WeakMap<object, object>();

function identified<Stored extends object>(id: string, fields: Stored): Identified<Stored> {
  const known = records.get(fields);
  if (known) return known as Identified<Stored>;
  const record = { id, ...fields };
  records.set(fields, record);
  return record;
}

const sources = new WeakMap<object, Found<unknown>>();

export const pushToArray = <Stored extends object>(answer: Answer<Stored>): readonly Identified<Stored>[] =>
  answer.documents.map((found) => {
    const record = identified(found.id, found.fields);
    sources.set(record, found);
    return record;
  });

/** The document that a record in a list was read from. After it, the next page of the list begins. */
export const sourceOf = (record: Keyed): Found<unknown> =>
  sources.get(record) ?? { id: record.key ?? '', fields: record };

export const pushToObject = <Stored extends object>({ id, fields }: Document<Stored>): Identified<Stored> | null =>
  fields && identified(id, fields);
