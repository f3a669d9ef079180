import type { Answer, Document } from '@/platform/cloud/types';

/** A document's fields behind its id. A field of its own named `id` wins. */
export type Identified<Stored> = { readonly id: string } & Stored;

// The cloud layer hands out the same fields until a document changes, and so do these, or every row would be drawn anew.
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
