import type { DocumentRef, Fields, GeoPoint } from '../types';
import type { ServerValue } from '../values';
import type { Sdk } from './project';

const isMap = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !(value instanceof Date) && !Array.isArray(value);
const isRef = (value: object): value is DocumentRef => '$ref' in value;
const isGeoPoint = (value: object): value is GeoPoint => '$geo' in value;
const isServerValue = (value: object): value is ServerValue => '$do' in value;

function toServerValue(value: ServerValue, sdk: Sdk) {
  switch (value.$do) {
    case 'time':
      return sdk.serverTimestamp();
    case 'delete':
      return sdk.deleteField();
    case 'increment':
      return sdk.increment(value.by);
    case 'union':
      return sdk.arrayUnion(...value.items.map((item) => toStored(item, sdk)));
    case 'remove':
      return sdk.arrayRemove(...value.items.map((item) => toStored(item, sdk)));
  }
}

/** A value of the app in the library's own form. */
export function toStored(value: unknown, sdk: Sdk): unknown {
  if (Array.isArray(value)) return value.map((item) => toStored(item, sdk) ?? null);
  if (!isMap(value)) return value;
  if (isRef(value)) return sdk.doc(sdk.documents, value.$ref);
  if (isGeoPoint(value)) return new sdk.GeoPoint(...value.$geo);
  if (isServerValue(value)) return toServerValue(value, sdk);
  return toStoredFields(value, sdk);
}

/**
 * An empty map in a merge would empty the stored one. So a map that only has undefined fields is left out, as they are.
 */
const saysNothing = (value: unknown): boolean =>
  value === undefined || (isMap(value) && Object.keys(value).length > 0 && Object.values(value).every(saysNothing));

export const toStoredFields = (fields: object, sdk: Sdk): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(fields)
      .filter(([, value]) => !saysNothing(value))
      .map(([name, value]) => [name, toStored(value, sdk)]),
  );

/** A value of the library in the app's own form. */
function fromStored(value: unknown, sdk: Sdk): unknown {
  if (Array.isArray(value)) return value.map((item) => fromStored(item, sdk));
  if (!isMap(value)) return value;
  if (value instanceof sdk.Timestamp) return value.toDate();
  if (value instanceof sdk.GeoPoint) return { $geo: [value.latitude, value.longitude] };
  // On phones the library does not export the class of references.
  if (Object.getPrototypeOf(value) !== Object.prototype && 'path' in value) return { $ref: value.path };
  return fromStoredFields(value, sdk);
}

export const fromStoredFields = (fields: Fields, sdk: Sdk): Fields =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, fromStored(value, sdk)]));
