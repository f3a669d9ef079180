import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Query } from '../app/platform/cloud/types';

type IndexField = { readonly fieldPath: string } & Readonly<
  { order: 'ASCENDING' | 'DESCENDING' } | { arrayConfig: 'CONTAINS' }
>;

interface Index {
  readonly collectionGroup: string;
  readonly queryScope: 'COLLECTION';
  readonly fields: readonly IndexField[];
}

/** The content of `firestore.indexes.json`. */
export interface IndexFile {
  readonly indexes: readonly Index[];
}

/**
 * The index that Firebase needs for this query, or null. It has an index for each single field. It can also combine
 * several `==`, but not with a sort order, a range or `array-contains`.
 */
function indexFor({ collection, where = [], orderBy = [] }: Query<unknown>): Index | null {
  const fieldsWith = (...kinds: readonly string[]) =>
    [...new Set(where.flatMap(([field, is]) => (kinds.includes(is) ? [field] : [])))].sort();
  const contained = fieldsWith('array-contains');
  const equal = fieldsWith('==');
  const ranges = fieldsWith('<', '<=', '>', '>=').filter((range) => !orderBy.some(([field]) => field === range));
  const orders = [
    ...orderBy.filter(([field]) => !equal.includes(field)),
    ...ranges.map((field) => [field, orderBy.at(-1)?.[1]] as const),
  ];
  if (contained.length + orders.length + Math.min(equal.length, 1) < 2) return null;
  return {
    collectionGroup: collection.slice(collection.lastIndexOf('/') + 1),
    queryScope: 'COLLECTION',
    fields: [
      ...contained.map((fieldPath) => ({ fieldPath, arrayConfig: 'CONTAINS' }) as const),
      ...equal.map((fieldPath) => ({ fieldPath, order: 'ASCENDING' }) as const),
      ...orders.map(([fieldPath, to]) => ({ fieldPath, order: to === 'desc' ? 'DESCENDING' : 'ASCENDING' }) as const),
    ],
  };
}

/** Formatted like the file, so that the entry can be pasted. */
function textOf({ fields, ...index }: Index) {
  const [lines] = JSON.stringify(index, null, 2).split('\n}');
  const each = fields.map(
    (field) =>
      `    ${JSON.stringify(field)
        .replace(/([{:,])/g, '$1 ')
        .replace('}', ' }')}`,
  );
  return `${lines},\n  "fields": [\n${each.join(',\n')}\n  ]\n},`.replace(/^/gm, '    ');
}

const file = join(__dirname, '..', 'firestore.indexes.json');
const read = (): IndexFile => JSON.parse(readFileSync(file, 'utf8'));

/** What to do about a query that Firebase would refuse. Null if there is an index for it. */
export function missingIndex(query: Query<unknown>, { indexes } = read()): string | null {
  const index = indexFor(query);
  if (!index || indexes.some((known) => isSame(known, index))) return null;
  return `Firebase refuses this query of ${query.collection} without an index.
Put this into firestore.indexes.json, right below "indexes": [

${textOf(index)}
`;
}

const isSame = (a: Index, b: Index) =>
  JSON.stringify([a.collectionGroup, a.fields]) === JSON.stringify([b.collectionGroup, b.fields]);
