import type { Answer, Document } from '@/platform/cloud/types';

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

export const pushToArray = <Stored extends object>(answer: Answer<Stored>): readonly Identified<Stored>[] =>
  answer.documents.map(({ id, fields }) => identified(id, fields));

export const pushToObject = <Stored extends object>({ id, fields }: Document<Stored>): Identified<Stored> | null =>
  fields && identified(id, fields);
