import { CloudError, type DocumentRef, type Fields, type Write } from './types';
import { isMap, isServerValue, type ServerValue } from './values';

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

const isReference = (value: unknown): value is DocumentRef =>
  typeof value === 'object' && value !== null && '$ref' in value;
export const isEmpty = (map: object) => !Object.keys(map).length;
const isPlain = (map: object) => {
  const prototype: unknown = Object.getPrototypeOf(map);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
};
