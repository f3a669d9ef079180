import { CloudError, type Comparison, type Fields, type Found, type Query } from '../types';
import { isMap } from '../values';

/** The documents of a collection that match a query, in its order. */
export function answerQuery(query: Query<unknown>, documents: Iterable<Found>): readonly Found[] {
  const { where = [], orderBy = [], limit, startAfter } = query;
  if (where.some(([, , value]) => value === undefined)) throw new CloudError('invalid');
  const orders = ordersOf(query);
  const signs = orders.map(([, direction]) => (direction === 'desc' ? -1 : 1));
  // Documents with equal values follow each other by their ids, in the direction of the last order.
  signs.push(signs.at(-1) ?? 1);

  const placeOf = ({ id, fields }: Found): readonly unknown[] => [
    ...orders.map(([field]) => valueAt(fields, field)),
    id,
  ];
  const comparePlaces = (a: readonly unknown[], b: readonly unknown[]) => {
    for (let i = 0; i < Math.min(a.length, b.length); i++) {
      const order = compareValues(a[i], b[i]);
      if (order) return order * (signs[i] ?? 1);
    }
    return 0;
  };

  let found = [...documents]
    .filter(({ fields }) => isWanted(query, fields))
    .map((document) => ({ document, place: placeOf(document) }));
  if (startAfter) {
    const isDocument = 'fields' in startAfter;
    const last = isDocument ? placeOf(startAfter as Found) : startAfter;
    if (last.includes(undefined) || (!isDocument && last.length > orderBy.length)) throw new CloudError('invalid');
    found = found.filter(({ place }) => comparePlaces(place, last) > 0);
  }
  return found
    .sort((a, b) => comparePlaces(a.place, b.place))
    .slice(0, limit || undefined)
    .map(({ document }) => document);
}

/** Whether a document matches the query, apart from `startAfter` and `limit`. */
export const isWanted = (query: Query<unknown>, fields: Fields): boolean =>
  (query.where ?? []).every(([field, is, value]) => holds(is, valueAt(fields, field), value)) &&
  (query.orderBy ?? []).every(([field]) => valueAt(fields, field) !== undefined);

/** Documents are also sorted by the field that has a range. */
function ordersOf({ where = [], orderBy = [] }: Query<unknown>): NonNullable<Query['orderBy']> {
  const ranges = where.filter(([, is]) => is !== '==' && is !== 'array-contains').map(([field]) => field);
  const unordered = new Set(ranges.filter((range) => !orderBy.some(([field]) => field === range)));
  return [...orderBy, ...[...unordered].sort().map((field) => [field, orderBy.at(-1)?.[1]] as const)];
}

/** A dotted name reaches into maps only, not into lists. */
const valueAt = (fields: Fields, field: string): unknown =>
  field
    .split('.')
    .reduce<unknown>((value, name) => (isMap(value) && Object.hasOwn(value, name) ? value[name] : undefined), fields);

/** A missing field never matches, nor does a value of another type. */
function holds(is: Comparison, value: unknown, other: unknown): boolean {
  if (is === 'array-contains') return Array.isArray(value) && value.some((item) => isSame(item, other));
  if (value === undefined || kindOf(value) !== kindOf(other)) return false;
  const order = compareValues(value, other);
  return { '==': order === 0, '<': order < 0, '<=': order <= 0, '>': order > 0, '>=': order >= 0 }[is];
}

const KINDS = ['undefined', 'null', 'boolean', 'number', 'time', 'string', 'reference', 'place', 'array', 'map'];

function kindOf(value: unknown): number {
  if (value === null) return KINDS.indexOf('null');
  if (typeof value !== 'object') return KINDS.indexOf(typeof value);
  if (value instanceof Date) return KINDS.indexOf('time');
  if (Array.isArray(value)) return KINDS.indexOf('array');
  if ('$ref' in value) return KINDS.indexOf('reference');
  return KINDS.indexOf('$geo' in value ? 'place' : 'map');
}

export const isSame = (a: unknown, b: unknown): boolean => a === b || compareValues(a, b) === 0;

/** Sorts by type first, then by value. */
function compareValues(a: unknown, b: unknown): number {
  const kind = kindOf(a);
  if (kind !== kindOf(b)) return kind - kindOf(b);
  switch (KINDS[kind]) {
    case 'string':
      return compareTexts(a as string, b as string);
    case 'reference':
      return compareLists((a as { $ref: string }).$ref.split('/'), (b as { $ref: string }).$ref.split('/'));
    case 'place':
      return compareLists((a as { $geo: number[] }).$geo, (b as { $geo: number[] }).$geo);
    case 'array':
      return compareLists(a as unknown[], b as unknown[]);
    case 'map':
      return compareLists(sortedEntries(a as Fields), sortedEntries(b as Fields));
    default:
      return compareNumbers(Number(a), Number(b));
  }
}

function compareLists(a: readonly unknown[], b: readonly unknown[]): number {
  for (let i = 0; i < Math.min(a.length, b.length); i++) {
    const order = compareValues(a[i], b[i]);
    if (order) return order;
  }
  return a.length - b.length;
}

const sortedEntries = (map: Fields) =>
  Object.entries(map)
    .filter(([, value]) => value !== undefined)
    .sort(([a], [b]) => compareTexts(a, b));

/** `NaN` comes before all numbers. */
const compareNumbers = (a: number, b: number) =>
  Number.isNaN(a) || Number.isNaN(b) ? Number(Number.isNaN(b)) - Number(Number.isNaN(a)) : a < b ? -1 : a > b ? 1 : 0;

/** By code points, as the database does. JavaScript's own comparison goes by UTF-16 units. */
function compareTexts(a: string, b: string): number {
  if (a === b) return 0;
  let i = 0;
  while (i < a.length && a.charCodeAt(i) === b.charCodeAt(i)) i++;
  const [left, right] = [a.charCodeAt(i), b.charCodeAt(i)];
  if (isHalf(left) !== isHalf(right)) return isHalf(left) ? 1 : -1;
  return a < b ? -1 : 1;
}

const isHalf = (code: number) => code >= 0xd800 && code <= 0xdfff;
