import { isEmpty } from '../checkWrite';
import { CloudError, type Fields, type Write } from '../types';
import { isMap, isServerValue } from '../values';
import { isSame } from './query';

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

const isDeletion = (value: unknown) => isServerValue(value) && value.$do === 'delete';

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
