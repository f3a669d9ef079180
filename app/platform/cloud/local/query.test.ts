import type { Found, Query } from '../types';
import { geoPoint } from '../values';
import { answerQuery } from './query';

const documents = (all: Record<string, object>): Found[] =>
  Object.entries(all).map(([id, fields]) => ({ id, fields: fields as Found['fields'] }));

const idsOf = (all: Found[], query: Omit<Query, 'collection'>) =>
  answerQuery({ collection: 'marks', ...query }, all).map(({ id }) => id);

const noon = new Date(1767225600000);
const marks = documents({
  c: { mark: 7, class: { key: 'A', level: 1 }, tags: ['old', { key: 'x' }] },
  a: { mark: 9, class: { key: 'B' }, by: { $ref: 'employees/E1' } },
  e: { mark: 9, class: { key: 'A' } },
  b: { mark: '9', at: noon },
  d: { class: 'A' },
});

test.each<[string, Omit<Query, 'collection'>, string]>([
  ['all, by id', {}, 'abcde'],
  ['an ordered field must be there', { orderBy: [['mark']] }, 'caeb'],
  ['falling, also among equals', { orderBy: [['mark', 'desc']] }, 'beac'],
  ['two orders', { orderBy: [['class.key', 'desc'], ['mark']] }, 'ace'],
  ['a range puts in order and keeps to its kind', { where: [['mark', '>=', 7]] }, 'cae'],
  ['below', { where: [['mark', '<', 9]] }, 'c'],
  ['a dotted field', { where: [['class.key', '==', 'A']] }, 'ce'],
  ['a text has no fields', { where: [['class.length', '==', 1]] }, ''],
  ['every condition holds', { where: [['class.key', '==', 'A'], ['mark', '<=', 8]] }, 'c'], // prettier-ignore
  ['a map as a whole', { where: [['class', '==', { level: 1, key: 'A' }]] }, 'c'],
  ['a time', { where: [['at', '==', new Date(noon)]] }, 'b'],
  ['a reference', { where: [['by', '==', { $ref: 'employees/E1' }]] }, 'a'],
  ['a missing field equals nothing', { where: [['gone', '==', null]] }, ''],
  ['in a list', { where: [['tags', 'array-contains', { key: 'x' }]] }, 'c'],
  ['the first ones', { orderBy: [['mark', 'desc']], limit: 2 }, 'be'],
  ['after a value, past all of its equals', { orderBy: [['mark']], startAfter: [7] }, 'aeb'],
  ['after a value, falling', { orderBy: [['mark', 'desc']], startAfter: [9] }, 'c'],
  ['after a document, by its id among equals', { orderBy: [['mark']], startAfter: marks[1] }, 'eb'],
  ['after a document without an order', { startAfter: marks[0], limit: 1 }, 'd'],
])('%s', (_name, query, ids) => {
  expect(idsOf(marks, query).join('')).toBe(ids);
});

test.each<[string, Omit<Query, 'collection'>]>([
  ['more values than orders', { orderBy: [['mark']], startAfter: [7, 'c'] }],
  ['a document without the ordered field', { orderBy: [['mark']], startAfter: marks[4] }],
  ['a comparison with nothing', { where: [['mark', '==', undefined]] }],
])('%s is refused', (_name, query) => {
  expect(() => idsOf(marks, query)).toThrow('invalid');
});

test('values are in order of their kind, then of their size', () => {
  const inOrder = [
    [null, false, true, NaN, -1, 0.5, 10, noon, '', 'Z', 'a', 'ក', '\uffee', '😀'],
    [{ $ref: 'a/b' }, { $ref: 'a/b/c/d' }, { $ref: 'a/c' }, geoPoint(1, 5), geoPoint(2, 0)],
    [[], [1], [1, 2], [2], {}, { a: 2 }, { a: 2, b: 0 }, { b: 0 }],
  ].flat();
  const mixed = inOrder.map((value, place) => ({ id: String(place), fields: { value } })).reverse();
  expect(idsOf(mixed, { orderBy: [['value']] }).map(Number)).toEqual(inOrder.map((_, place) => place));
});
