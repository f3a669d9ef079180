import { CloudError, type DocumentRef, type Fields, type Write } from '../types';
import type { ServerValue } from '../values';
import { isMap, isSame } from './query';

/**
 * A write as it is sent: without undefined fields. What can't be stored fails with `invalid` here, before any part of a
 * batch is done: a path with an empty key, an array right within another, a server value in an array, an instance of a
 * class.
 */
export function checkWrite(write: Write): Write {
  if ('delete' in write) return { delete: checkPlace(write.delete) };
  if ('update' in write) {
    if (Object.keys(write.fields).some((name) => !isFieldPath(name))) throw new CloudError('invalid');
    return { update: checkPlace(write.update), fields: checkMap(write.fields, 'update') };
  }
  const { set, fields, merge = false } = write;
  return { set: checkPlace(set), fields: checkMap(fields, merge ? 'merge' : 'set'), merge };
}

/**
 * What a document holds after a checked write, or null when it is deleted. `now` is the server's time; a device that
 * shows its own write at once gives its own.
 */
export function applyWrite(write: Write, before: Fields | null, now: Date): Fields | null {
  if ('delete' in write) return null;
  if ('update' in write) {
    if (!before) throw new CloudError('not-found');
    return Object.entries(write.fields).reduce(
      (fields, [name, value]) => putAt(fields, name.split('.'), value, now),
      before,
    );
  }
  return write.merge
    ? merge(before ?? {}, write.fields as Fields, now)
    : (stored(write.fields, undefined, now) as Fields);
}

function checkPlace<Place extends { readonly $ref: string }>({ $ref }: Place) {
  const keys = $ref.split('/');
  if (keys.length % 2 || keys.includes('')) throw new CloudError('invalid');
  return { $ref };
}

/** Names in an update are paths, in which these signs have a meaning. */
const isFieldPath = (name: string) => !/[~*/[\]]/.test(name) && !name.split('.').includes('');

/** Where a value is written: in a whole document, in a merge, in an update, or in a list. */
type Kind = 'set' | 'merge' | 'update' | 'item';

function checkMap(fields: object, kind: Kind): Fields {
  const checked: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(fields)) {
    if (!name) throw new CloudError('invalid');
    if (value === undefined) continue;
    const plain = isServerValue(value) ? checkServerValue(value, kind) : checkValue(value, kind);
    // An empty map in a merge empties the stored one. A map that only has undefined fields must not, so it is left out.
    const saysNothing = kind === 'merge' && isMap(plain) && isEmpty(plain) && !isEmpty(value);
    if (!saysNothing) checked[name] = plain;
  }
  return checked;
}

function checkServerValue(value: ServerValue, kind: Kind): ServerValue {
  if (kind === 'item' || (kind === 'set' && value.$do === 'delete')) throw new CloudError('invalid');
  return 'items' in value ? { ...value, items: value.items.map(checkItem) } : value;
}

function checkValue(value: unknown, kind: Kind): unknown {
  if (Array.isArray(value)) return value.map(checkItem);
  if (isReference(value)) return checkPlace(value);
  if (isMap(value) && isPlain(value)) return checkMap(value, kind === 'update' ? 'set' : kind);
  const isNoDate = value instanceof Date && Number.isNaN(value.getTime());
  if (isMap(value) || isNoDate || ['function', 'symbol', 'bigint'].includes(typeof value)) {
    throw new CloudError('invalid');
  }
  return value;
}

function checkItem(item: unknown): unknown {
  if (Array.isArray(item) || isServerValue(item)) throw new CloudError('invalid');
  return item === undefined ? null : checkValue(item, 'item');
}

const isServerValue = (value: unknown): value is ServerValue => isMap(value) && '$do' in value;
const isDeletion = (value: unknown) => isServerValue(value) && value.$do === 'delete';
const isReference = (value: unknown): value is DocumentRef =>
  typeof value === 'object' && value !== null && '$ref' in value;
const isEmpty = (map: object) => !Object.keys(map).length;
const isPlain = (map: object) => {
  const prototype: unknown = Object.getPrototypeOf(map);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
};

function merge(into: Fields, fields: Fields, now: Date): Fields {
  let merged = into;
  for (const [name, value] of Object.entries(fields)) {
    if (!isMap(value) || isServerValue(value) || isEmpty(value)) {
      merged = put(merged, name, value, now);
      continue;
    }
    const old = into[name];
    const inner = merge(isMap(old) ? old : {}, value, now);
    // Nothing was stored here, so there is nothing to delete either.
    if (isMap(old) || !isEmpty(inner)) merged = { ...merged, [name]: inner };
  }
  return merged;
}

function putAt(fields: Fields, [name = '', ...rest]: readonly string[], value: unknown, now: Date): Fields {
  if (!rest.length) return put(fields, name, value, now);
  const old = fields[name];
  if (!isMap(old) && isDeletion(value)) return fields;
  return { ...fields, [name]: putAt(isMap(old) ? old : {}, rest, value, now) };
}

function put(fields: Fields, name: string, value: unknown, now: Date): Fields {
  if (!isDeletion(value)) return { ...fields, [name]: stored(value, fields[name], now) };
  const { [name]: _gone, ...others } = fields;
  return others;
}

/** What is stored for a written value, given the value before. */
function stored(value: unknown, old: unknown, now: Date): unknown {
  if (!isMap(value)) return value;
  if (!isServerValue(value)) {
    return Object.fromEntries(Object.entries(value).map(([name, item]) => [name, stored(item, undefined, now)]));
  }
  const items = Array.isArray(old) ? old : [];
  switch (value.$do) {
    case 'time':
      return now;
    case 'increment':
      return typeof old === 'number' ? old + value.by : value.by;
    case 'union':
      return value.items.reduce<unknown[]>((all, item) => (has(all, item) ? all : [...all, item]), items);
    case 'remove':
      return items.filter((item) => !has(value.items, item));
    case 'delete':
      return undefined;
  }
}

const has = (items: readonly unknown[], item: unknown) => items.some((each) => isSame(each, item));
