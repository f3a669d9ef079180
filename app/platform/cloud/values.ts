import type { DocumentRef, Fields, GeoPoint, Query } from './types';

/** Values that the server works out when it writes them. They are plain data, so that they can be sent and kept. */
export const SERVER_TIME = { $do: 'time' } as const;
export const DELETE_FIELD = { $do: 'delete' } as const;
export const increment = (by: number) => ({ $do: 'increment', by }) as const;
export const arrayUnion = (...items: readonly unknown[]) => ({ $do: 'union', items }) as const;
export const arrayRemove = (...items: readonly unknown[]) => ({ $do: 'remove', items }) as const;

export type ServerValue =
  | typeof SERVER_TIME
  | typeof DELETE_FIELD
  | ReturnType<typeof increment>
  | ReturnType<typeof arrayUnion>
  | ReturnType<typeof arrayRemove>;

/** Whether a value is a map within a document, and none of the others that are objects too. */
export const isMap = (value: unknown): value is Fields =>
  typeof value === 'object' &&
  value !== null &&
  !(Array.isArray(value) || value instanceof Date || '$ref' in value || '$geo' in value);

export const isServerValue = (value: unknown): value is ServerValue => isMap(value) && '$do' in value;

export const geoPoint = (latitude: number, longitude: number): GeoPoint => ({ $geo: [latitude, longitude] });

/** The place of a document: `documentRef('students', uid)`. Keys are used as they are; a missing one stays empty. */
export const documentRef = <Stored = Fields>(
  ...path: readonly (string | number | null | undefined)[]
): DocumentRef<Stored> => ({
  $ref: path.map((part) => part ?? '').join('/'),
});

/** The document with this id in the collection of a query. */
export const documentIn = <Stored = Fields>(
  query: Query<Stored>,
  id: string | number | null | undefined,
): DocumentRef<Stored> => documentRef(query.collection, id);

/** A collection below a document. */
export const collectionIn = <Stored = Fields>(document: DocumentRef<unknown>, name: string): Query<Stored> => ({
  collection: `${document.$ref}/${name}`,
});
