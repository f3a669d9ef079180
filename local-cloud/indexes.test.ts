import type { Query } from '../app/platform/cloud/types';
import { missingIndex } from './indexes';

/** The fields of the index, each with the first letter of its direction or kind. */
const fieldsFor = (query: Omit<Query, 'collection'>) => {
  const entry = missingIndex({ collection: 'students/s1/invoices', ...query }, { indexes: [] });
  return (
    entry && [...entry.matchAll(/"fieldPath": "(\w)", "\w+": "(\w)/g)].map((found) => found.slice(1).join('')).join(' ')
  );
};

test.each<[string, Omit<Query, 'collection'>, string | null]>([
  ['equalities', { where: [['a', '==', 1], ['b', '==', 1]] }, null], // prettier-ignore
  ['an order', { orderBy: [['a', 'desc']], limit: 5 }, null],
  ['a range in its order', { where: [['a', '>', 1], ['a', '<', 9]], orderBy: [['a']] }, null], // prettier-ignore
  ['an equality and an order', { where: [['b', '==', 1]], orderBy: [['a', 'desc']] }, 'bA aD'],
  ['an equality and a range', { where: [['a', '>', 1], ['b', '==', 1]] }, 'bA aA'], // prettier-ignore
  ['two orders', { orderBy: [['b'], ['a', 'desc']] }, 'bA aD'],
  ['a range beside a falling order', { where: [['a', '>', 1]], orderBy: [['b', 'desc']] }, 'bD aD'],
  ['a part of a list and an equality', { where: [['a', '==', 1], ['b', 'array-contains', 1]] }, 'bC aA'], // prettier-ignore
])('%s: the index that it needs', (_name, query, fields) => {
  expect(fieldsFor(query)).toBe(fields);
});

test('the entry can be put into the file as it is printed', () => {
  const query: Query = { collection: 'students/s1/invoices', where: [['b', '==', 1]], orderBy: [['a']] };
  const [, entry = ''] = missingIndex(query, { indexes: [] })!.split('"indexes": [');
  expect(missingIndex(query, JSON.parse(`{ "indexes": [${entry.trim().slice(0, -1)}] }`))).toBeNull();
});

test('what only the Cloud Functions ask has its index too', () => {
  const registrations = { collection: 'testing', where: [['unique_code', '==', 'a']], limit: 1 } as const;
  expect(missingIndex({ ...registrations, orderBy: [['create_date', 'desc']] })).toBeNull();
});
