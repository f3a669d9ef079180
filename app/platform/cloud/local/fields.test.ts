import type { Write } from '../types';
import { arrayRemove, arrayUnion, DELETE_FIELD, documentRef, increment, SERVER_TIME } from '../values';
import { checkWrite } from '../checkWrite';
import { applyWrite } from './fields';

const now = new Date(1767225600000);
const lesson = documentRef<unknown>('lessons', 'algebra');
const after = (write: Write, before: object | null) =>
  applyWrite(checkWrite(write), before as Record<string, unknown> | null, now);

const stored = { title: 'Algebra', seen: { by: { S1: 1, S2: 2 }, last: 'S1' }, marks: [1, 2], count: 3 };

test.each<[string, Write, object | null]>([
  [
    'set replaces all, without undefined fields',
    {
      set: lesson,
      fields: { title: undefined, at: SERVER_TIME, page: { number: 1, name: undefined }, n: increment(2) },
    },
    { at: now, page: { number: 1 }, n: 2 },
  ],
  [
    'merge reaches into maps and takes dots as they are',
    { set: lesson, merge: true, fields: { seen: { by: { S2: DELETE_FIELD, S3: SERVER_TIME } }, 'seen.last': 1 } },
    { ...stored, seen: { by: { S1: 1, S3: now }, last: 'S1' }, 'seen.last': 1 },
  ],
  [
    'an empty map that is merged empties, one that says nothing does not',
    { set: lesson, merge: true, fields: { seen: { by: {}, last: undefined }, marks: undefined } },
    { ...stored, seen: { by: {}, last: 'S1' } },
  ],
  [
    'merge leaves alone what it has no value for',
    { set: lesson, merge: true, fields: { seen: { by: { S1: undefined } } } },
    stored,
  ],
  [
    'a deletion below what is no map changes nothing',
    { set: lesson, merge: true, fields: { gone: { x: DELETE_FIELD }, title: { x: DELETE_FIELD } } },
    stored,
  ],
  ['also in an update', { update: lesson, fields: { 'gone.x.y': DELETE_FIELD, 'title.x': DELETE_FIELD } }, stored],
  [
    'update replaces maps and reaches into them by dots',
    { update: lesson, fields: { 'seen.by.S3': 3, 'seen.last': DELETE_FIELD, title: { en: 'A' }, 'count.all': 1 } },
    { title: { en: 'A' }, seen: { by: { S1: 1, S2: 2, S3: 3 } }, marks: [1, 2], count: { all: 1 } },
  ],
  [
    'lists and counters grow from what is there',
    { update: lesson, fields: { marks: arrayUnion(2, 3, 3), count: increment(-1), title: arrayUnion({ a: 1 }) } },
    { ...stored, marks: [1, 2, 3], count: 2, title: [{ a: 1 }] },
  ],
  ['lists shrink', { update: lesson, fields: { marks: arrayRemove(1, 7) } }, { ...stored, marks: [2] }],
  ['delete', { delete: lesson }, null],
])('%s', (_name, write, expected) => {
  const before = structuredClone(stored);
  expect(after(write, before)).toEqual(expected);
  expect(before).toEqual(stored);
});

test('a missing document can be set and merged, not updated', () => {
  expect(after({ set: lesson, merge: true, fields: { a: { b: 1 } } }, null)).toEqual({ a: { b: 1 } });
  expect(() => after({ update: lesson, fields: { a: 1 } }, null)).toThrow('not-found');
});

test.each<[string, Write]>([
  ['an empty key', { delete: documentRef('lessons', undefined) }],
  ['a collection', { set: documentRef('lessons'), fields: {} }],
  ['a list in a list', { set: lesson, fields: { marks: [[1]] } }],
  ['a server value in a list', { set: lesson, fields: { marks: [SERVER_TIME] } }],
  ['a server value in a map in a list', { set: lesson, fields: { marks: [{ at: SERVER_TIME }] } }],
  ['a reference with an empty key', { set: lesson, fields: { marks: [documentRef('students', '')] } }],
  ['the deletion of a field in a whole document', { set: lesson, fields: { title: DELETE_FIELD } }],
  ['the deletion of a field in a new map', { update: lesson, fields: { seen: { last: DELETE_FIELD } } }],
  ['an update of a path that is none', { update: lesson, fields: { 'seen..by': 1 } }],
  ['an object with a class', { set: lesson, fields: { title: new Map() } }],
])('%s is refused', (_name, write) => {
  expect(() => checkWrite(write)).toThrow('invalid');
});
