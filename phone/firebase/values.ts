/*
 * Translates document values between Firebase's web library and the numbered form in which the two
 * halves exchange them. `toSent` and `fromSent` go through lists and maps by calling themselves,
 * and `toSentFields` and `fromSentFields` do the same for the named fields of a document. Server
 * values, such as an increment, are only understood on the way from the app, as documents that
 * were read hold none.
 */
import {
  arrayRemove,
  arrayUnion,
  deleteField,
  doc,
  DocumentReference,
  type Firestore,
  GeoPoint,
  increment,
  serverTimestamp,
  Timestamp,
} from 'firebase/firestore';

/** A value on its way between the two halves of the library: the number of its kind, then what it holds. */
export type Sent = readonly [kind: number, held?: unknown];
export type SentFields = Readonly<Record<string, Sent>>;

/**
 * These numbers are shared with the JavaScript half, so changing one here alone would turn values
 * into another kind or an error.
 */
const NULL = 3;
const TRUE = 5;
const FALSE = 6;
const DOUBLE = 7;
const STRING = 8;
const EMPTY_STRING = 9;
const LIST = 10;
const REFERENCE = 11;
const GEO_POINT = 12;
const TIMESTAMP = 13;
const SERVER_VALUE = 15;
const MAP = 16;
const INTEGER = 17;
const NEGATIVE_ZERO = 18;

/**
 * Also true for lists and for the library's own classes, so `toSent` may ask this only after it
 * has ruled those out.
 */
const isMap = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;

function toSent(value: unknown): Sent {
  if (value === null) return [NULL];
  if (typeof value === 'boolean') return [value ? TRUE : FALSE];
  // 3 becomes `[17, 3]` and 2.5 becomes `[7, 2.5]`.
  if (typeof value === 'number') return [Number.isInteger(value) ? INTEGER : DOUBLE, value];
  // An empty text has a kind of its own and carries nothing: `[9]`.
  if (typeof value === 'string') return value ? [STRING, value] : [EMPTY_STRING];
  if (Array.isArray(value)) return [LIST, value.map(toSent)];
  if (value instanceof DocumentReference) return [REFERENCE, value.path];
  if (value instanceof GeoPoint) return [GEO_POINT, [value.latitude, value.longitude]];
  if (value instanceof Timestamp) return [TIMESTAMP, [value.seconds, value.nanoseconds]];
  if (isMap(value)) return [MAP, toSentFields(value)];
  // Reached by `undefined` and functions, for example.
  throw new Error(`No document of the app holds anything like ${value}.`);
}

export const toSentFields = (fields: Readonly<Record<string, unknown>>): SentFields =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, toSent(value)]));

function fromServerValue([kind, held]: readonly [string, unknown], documents: Firestore) {
  if (kind === 'timestamp') return serverTimestamp();
  if (kind === 'delete') return deleteField();
  if (kind === 'increment') return increment(held as number);
  // The two kinds that are left both hold a list of items.
  const items = fromSentList(held as readonly Sent[], documents);
  return kind === 'array_union' ? arrayUnion(...items) : arrayRemove(...items);
}

/** The app's lists are none for the library in this process, so it gets new ones. */
export const fromSentList = (items: readonly Sent[], documents: Firestore) =>
  Array.from(items, (item) => fromSent(item, documents));

/**
 * The reverse of `toSent`. It needs `documents` because a reference travels as a mere path and has
 * to be bound to a database again.
 */
export function fromSent([kind, held]: Sent, documents: Firestore): unknown {
  switch (kind) {
    case NULL:
      return null;
    case TRUE:
      return true;
    case FALSE:
      return false;
    case EMPTY_STRING:
      return '';
    case NEGATIVE_ZERO:
      return -0;
    case DOUBLE:
    case INTEGER:
    case STRING:
      return held;
    case LIST:
      return fromSentList(held as readonly Sent[], documents);
    case REFERENCE:
      return doc(documents, held as string);
    case GEO_POINT:
      return new GeoPoint(...(held as [number, number]));
    case TIMESTAMP:
      return new Timestamp(...(held as [number, number]));
    case SERVER_VALUE:
      return fromServerValue(held as [string, unknown], documents);
    case MAP:
      return fromSentFields(held as SentFields, documents);
  }
  // An unknown kind fails loudly instead of being stored as something else.
  throw new Error(`The app sends no value of the kind ${kind}.`);
}

export const fromSentFields = (fields: SentFields, documents: Firestore): Record<string, unknown> =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, fromSent(value, documents)]));
