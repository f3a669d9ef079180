/*
 * Checks how queries filter, order, page and watch documents, with one device writing and the
 * other mostly asking. Answers are compared as a text of ids, which shows both content and order.
 * The `marks` collection is filled once and only read afterwards; tests that change documents use
 * collections of their own. Later tests cut the asking device's line to tell answers of the server
 * from those of its own store, and must restore it for the tests after them.
 */
import type { Device } from '../memory';
import type { Answer, Fields, Found, Query } from '../types';
import { collectionIn, documentIn, documentRef, increment, SERVER_TIME } from '../values';
import { onEachCloud, run, until } from './devices';

const collectionOf = (name: string): Query => ({ collection: `${name}-${run}` });
/**
 * An answer without documents gives an empty text, so '' in an expectation means that nothing was
 * found.
 */
const idsOf = ({ documents }: Answer<unknown>) => documents.map(({ id }) => id).join(' ');
/**
 * All documents go into a single write, so they are stored as one batch. The paging test relies on
 * this for equal times.
 */
const fill = (device: Device, query: Query, documents: Record<string, Fields>) =>
  device.write(...Object.entries(documents).map(([id, fields]) => ({ set: documentIn(query, id), fields })));

/**
 * Months count from zero, so day(1) is 1 January 2026, at midnight UTC.
 */
const day = (date: number) => new Date(Date.UTC(2026, 0, date));
const student = documentRef('students', 'S1');

onEachCloud((teacher, parent) => {
  const marks = collectionOf('marks');
  beforeAll(async () => {
    // The fields mix types on purpose: `mark` is a number, text, null, boolean or date, and is
    // missing in d. Equal marks in b and e show how ties are settled.
    await fill(teacher, marks, {
      a: { mark: 7, of: { key: 'x', level: 1 }, date: day(1), tags: ['new', { key: 1 }], name: 'a' },
      b: { mark: 9, of: { key: 'x', level: 2 }, date: day(2), tags: [], name: 'B' },
      c: { mark: '8', of: { key: 'y' }, date: day(3), student, name: 'ក' },
      d: { name: null, tags: 'new' },
      e: { mark: 9, of: { key: 'y', level: 1 }, date: day(1), tags: ['new', 'hot'], name: 'ខ' },
      f: { mark: null, name: 'b' },
      g: { mark: 6.5, done: true, name: '' },
      h: { mark: false, done: false },
      i: { mark: day(1) },
    });
    // This document lies in a collection below a. Its mark of 10 would show up in the results if
    // queries on `marks` reached into deeper collections.
    await teacher.write({ set: documentRef(marks.collection, 'a', 'parts', 'z'), fields: { mark: 10 } });
  });

  // Each row holds a name, the query without its collection, and the expected ids. Types sort as
  // null, boolean, number, date, text, so ordering by mark gives f (null), h (false), g (6.5), a
  // (7), b and e (9), i (a date), c ('8'). Document d has no mark and drops out. Ties go by id in
  // the direction of the last order, hence "e b" when descending. A range stays within the type of
  // its value: above 6 are g, a, b and e, but neither the text '8' nor the date.
  test.each<[string, Omit<Query, 'collection'>, string]>([
    ['everything, by id', {}, 'a b c d e f g h i'],
    ['an equal value', { where: [['mark', '==', 9]] }, 'b e'],
    ['a value of another type', { where: [['mark', '==', '9']] }, ''],
    ['nothing stored on purpose', { where: [['mark', '==', null]] }, 'f'],
    ['true', { where: [['done', '==', true]] }, 'g'],
    ['a date', { where: [['date', '==', day(1)]] }, 'a e'],
    ['a reference', { where: [['student', '==', student]] }, 'c'],
    ['a whole map', { where: [['of', '==', { level: 1, key: 'x' }]] }, 'a'],
    ['a dotted field', { where: [['of.key', '==', 'x']] }, 'a b'],
    [
      'several conditions',
      {
        where: [
          ['of.key', '==', 'y'],
          ['mark', '==', 9],
        ],
      },
      'e',
    ],
    ['a range, in its own order and type', { where: [['mark', '>', 6]] }, 'g a b e'],
    ['up to a value', { where: [['mark', '<=', 7]] }, 'g a'],
    [
      'between two values',
      {
        where: [
          ['mark', '>=', 7],
          ['mark', '<', 9],
        ],
      },
      'a',
    ],
    ['a range of dates', { where: [['date', '>', day(1)]], orderBy: [['date', 'desc']] }, 'c b'],
    ['a range of texts', { where: [['name', '>=', 'b']] }, 'f c e'],
    ['an item of a list', { where: [['tags', 'array-contains', 'new']] }, 'a e'],
    ['a map in a list', { where: [['tags', 'array-contains', { key: 1 }]] }, 'a'],
    ['ordered across types, without those that lack the field', { orderBy: [['mark']] }, 'f h g a b e i c'],
    ['the reverse, also among equals', { orderBy: [['mark', 'desc']] }, 'c i e b a g h f'],
    ['texts by their letters, not by a language', { orderBy: [['name']] }, 'd g b a f c e'],
    [
      'ordered by several fields',
      {
        orderBy: [
          ['of.key', 'desc'],
          ['mark', 'asc'],
        ],
      },
      'e c a b',
    ],
    [
      'ordered by several fields, one of them missing somewhere',
      { orderBy: [['of.key'], ['of.level', 'desc']] },
      'b a e',
    ],
    ['an order and a limit', { orderBy: [['mark', 'desc']], limit: 3 }, 'c i e'],
    ['an order beside a condition', { where: [['of.key', '==', 'x']], orderBy: [['mark', 'desc']] }, 'b a'],
    ['after a value, past all its equals', { orderBy: [['mark', 'desc']], startAfter: [9] }, 'a g h f'],
    ['after a value that nobody has', { orderBy: [['mark']], startAfter: [8] }, 'b e i c'],
    ['after the first of two ordered values', { orderBy: [['of.key'], ['mark', 'desc']], startAfter: ['x'] }, 'c e'],
    ['after two ordered values', { orderBy: [['of.key'], ['mark', 'desc']], startAfter: ['x', 9] }, 'a c e'],
  ])('finds %s', async (_name, query, ids) => {
    // Values in startAfter are matched to the orders from the left, and everything equal to them
    // is skipped. With orders of.key and mark descending, ['x'] skips a and b whatever their
    // marks, while ['x', 9] skips only b and leaves "a c e".
    expect(idsOf(await parent.find({ ...marks, ...query }))).toBe(ids);
  });

  test('pages after a document miss and repeat nothing, also among equals', async () => {
    const posts = collectionOf('posts');
    const all = Array.from({ length: 9 }, (_, index) => `p${index}`);
    // All documents of a batch get the same time, so they are equal in threes.
    for (const part of [all.slice(0, 3), all.slice(3, 6), all.slice(6)]) {
      await fill(teacher, posts, Object.fromEntries(part.map((id) => [id, { at: SERVER_TIME, by: { name: 'x' } }])));
    }
    const newest = { ...posts, orderBy: [['at', 'desc']], limit: 2 } as const;
    // The loop runs twice: with the found document itself, and with a plain copy of its id and
    // fields. Paging must not depend on the identity of the object.
    for (const restore of [(found: Found) => found, ({ id, fields }: Found) => ({ id, fields: { ...fields } })]) {
      const pages: string[] = [];
      let last: Found | undefined;
      do {
        // On the first round `last` is undefined, which must mean to start at the beginning.
        const page = await parent.find({ ...newest, startAfter: last && restore(last) });
        pages.push(idsOf(page));
        last = page.documents.at(-1);
      } while (last);
      // Newest first, and among equal times the higher id first. The page p0 is short but not
      // empty, so one more question is asked, and its empty answer ends the loop.
      expect(pages).toEqual(['p8 p7', 'p6 p5', 'p4 p3', 'p2 p1', 'p0', '']);
    }
    const unordered = { ...posts, limit: 4 };
    const first = await parent.find(unordered);
    // Without an order the ids decide: the first page ends at p3, so the next begins at p4.
    expect(idsOf(await parent.find({ ...unordered, startAfter: first.documents.at(-1) }))).toBe('p4 p5 p6 p7');
  });

  test('the next page comes from where the last one ended, though that document was changed or deleted', async () => {
    const lessons = collectionOf('lessons');
    const at = (no: number): Fields => ({ no, by: 'x' });
    await fill(teacher, lessons, { a: at(1), b: at(1), c: at(1), d: at(1), e: at(2) });
    const pages = { ...lessons, orderBy: [['no', 'desc']], limit: 2 } as const;
    // Descending by `no`, the order is e, d, c, b, a, so the first page is e and d.
    const [, d] = (await parent.find(pages)).documents;
    await teacher.write({ update: documentIn(lessons, 'd'), fields: { no: 9 } });
    // The stored d now has no 9 and would sort first. The page still follows the d that was found,
    // with no 1, so c and b come next.
    const second = await parent.find({ ...pages, startAfter: d }, 'server');
    expect(idsOf(second)).toBe('c b');
    await teacher.write({ delete: documentIn(lessons, 'b') });
    // Here the document that marks the place, b, no longer exists. Its id and fields in hand are
    // enough to continue with a.
    expect(idsOf(await parent.find({ ...pages, startAfter: second.documents[1] }, 'server'))).toBe('a');
  });

  test('a watched query tells nothing, then each change, and keeps the objects that did not change', async () => {
    const rows = collectionOf('rows');
    const heard: Answer[] = [];
    const release = parent.watchQuery(
      { ...rows, where: [['open', '==', true]], orderBy: [['no']], limit: 2 },
      (answer) => heard.push(answer),
    );
    await until(() => heard.length > 0);
    expect(heard).toEqual([{ documents: [], fromCache: false }]);

    // Waits until the latest answer has these ids. Answers in between are allowed, so a change may
    // be told in more than one step.
    const tells = async (ids: string) => {
      await until(() => idsOf(heard.at(-1)!) === ids);
      return heard.at(-1)!.documents;
    };
    await fill(teacher, rows, { a: { open: true, no: 1 }, b: { open: true, no: 2 }, c: { open: true, no: 3 } });
    const [a] = await tells('a b');
    await teacher.write({ update: documentIn(rows, 'b'), fields: { open: false } });
    const [sameA, c] = await tells('a c');
    // toBe compares identity: an unchanged document has to be the very same object as in the
    // answer before, not just an equal one.
    expect(sameA).toBe(a);
    await teacher.write({ update: documentIn(rows, 'a'), fields: { no: 4 } });
    // With no 4, a falls behind c, which has 3. Only a gets a new object.
    const [sameC, movedA] = await tells('c a');
    expect(sameC).toBe(c);
    expect(movedA).toEqual({ id: 'a', fields: { open: true, no: 4 } });
    // A separate find with another condition hands out the same object as the watched query.
    expect((await parent.find({ ...rows, where: [['no', '==', 3]] })).documents[0]).toBe(c);

    release();
    release();
    const told = heard.length;
    await teacher.write({ delete: documentIn(rows, 'a') });
    // Asking the server after the deletion gives a late answer time to arrive before the count is
    // compared.
    await parent.get(documentIn(rows, 'a'), 'server');
    expect(heard).toHaveLength(told);
  });

  test('a watched query hears of a write on its own device before the write is done', async () => {
    const own = collectionOf('own');
    const heard: Answer[] = [];
    const release = teacher.watchQuery({ ...own, orderBy: [['at']] }, (answer) => heard.push(answer));
    await until(() => heard.length > 0);
    await fill(teacher, own, { a: { at: SERVER_TIME } });
    // There is no waiting here: the answer must have been told by the time the write resolves,
    // with a date in place of SERVER_TIME.
    expect(heard.at(-1)!.documents).toEqual([{ id: 'a', fields: { at: expect.any(Date) } }]);
    release();
  });

  test('collections below documents are apart from each other', async () => {
    const pagesOf = (lesson: string) => collectionIn<Fields>(documentRef(`books-${run}`, lesson), 'pages');
    await fill(teacher, pagesOf('one'), { a: {}, b: {} });
    await fill(teacher, pagesOf('two'), { c: {} });
    expect(idsOf(await parent.find(pagesOf('one')))).toBe('a b');
    expect(idsOf(await parent.find(pagesOf('two')))).toBe('c');
    // The documents `one` and `two` were never written themselves. Having collections below them
    // does not make them appear in `books`.
    expect(idsOf(await parent.find(collectionOf('books')))).toBe('');
  });

  test('a collection with an empty key in its path has no documents', async () => {
    const query: Query = collectionIn(documentRef('lessons', null), 'pages');
    // The empty answer counts as certain, not as taken from the cache, so a caller need not wait
    // for a better one.
    const nothing = { documents: [], fromCache: false };
    expect(await parent.find(query)).toEqual(nothing);
    const heard: Answer[] = [];
    const release = parent.watchQuery(query, (answer) => heard.push(answer));
    await until(() => heard.length > 0);
    expect(heard).toEqual([nothing]);
    release();
  });

  test('a condition on an undefined value is refused', async () => {
    const query: Query = { ...marks, where: [['of.key', '==', undefined]] };
    await expect(parent.find(query)).rejects.toMatchObject({ code: 'invalid' });
    const failures: string[] = [];
    // A watch reports the refusal to its third argument instead of throwing. Had the answer
    // callback run as well, "told" would be in the list.
    parent.watchQuery(
      query,
      () => failures.push('told'),
      ({ code }) => failures.push(code),
    );
    await until(() => failures.length > 0);
    expect(failures).toEqual(['invalid']);
  });

  test('a page starts after no more values than the query has orders', async () => {
    // The range on mark sorts the result, but orderBy itself is absent. One value against no
    // orders is therefore refused.
    const query: Query = { ...marks, where: [['mark', '>', 1]], startAfter: [7] };
    await expect(parent.find(query)).rejects.toMatchObject({ code: 'invalid' });
  });

  test('without a line, a query answers from what is known and says so', async () => {
    const nines: Query = { ...marks, where: [['mark', '==', 9]] };
    const heard: Answer[] = [];
    const release = parent.watchQuery(nines, (answer) => heard.push(answer));
    // The answer has to be here before the line is cut, or the device would know nothing to answer
    // from.
    await until(() => heard.length > 0);
    await parent.setLine(false);
    for (const source of ['any', 'cache'] as const) {
      const known = await parent.find(nines, source);
      expect([idsOf(known), known.fromCache]).toEqual(['b e', true]);
      // For a collection never asked for, the answer is empty rather than an error, and fromCache
      // tells that it may be incomplete.
      expect(await parent.find(collectionOf('unknown'), source)).toEqual({ documents: [], fromCache: true });
    }
    await expect(parent.find(nines, 'server')).rejects.toMatchObject({ code: 'offline' });
    await parent.setLine(true);
    expect((await parent.find(nines, 'server')).fromCache).toBe(false);
    release();
  });

  test('without a line, own writes are seen at once, and later what became of them', async () => {
    const rows = collectionOf('written');
    const row = (id: string) => documentIn(rows, id);
    await fill(teacher, rows, { a: { no: 0 }, b: { no: 1 }, c: { no: 2 }, d: { no: 3 }, e: { no: 4 } });
    // Makes all five documents known to this device. The limited query alone brings only a and b,
    // and could not fill their places with d and c later.
    await parent.find(rows);
    const short: Query = { ...rows, orderBy: [['no']], limit: 2 };
    const heard: Answer[] = [];
    const release = parent.watchQuery(short, (answer) => heard.push(answer));
    await until(() => heard.at(-1)?.fromCache === false);

    await parent.setLine(false);
    // The writes are not awaited, since they settle only once the line is back. Locally a becomes
    // 0 + 3.5 + 0.1 = 3.6, b is gone and d becomes 0, so the two lowest are d (0) and c (2).
    const writes = [
      parent.write({ update: row('a'), fields: { no: increment(3.5) } }),
      parent.write({ update: row('a'), fields: { no: increment(0.1) } }),
      parent.write({ delete: row('b') }),
      parent.write({ update: row('d'), fields: { no: 0 } }).catch(({ code }) => code),
    ];
    await until(() => idsOf(heard.at(-1)!) === 'd c');
    expect(idsOf(await parent.find(short))).toBe('d c');
    // Deleted while the other device still holds an update for it. That update later fails with
    // not-found, and its local effect has to be taken back.
    await teacher.write({ delete: row('d') });

    await parent.setLine(true);
    expect(await Promise.all(writes)).toEqual(['saved', 'saved', 'saved', 'not-found']);
    // Without b and d, the lowest are c (2) and a (3.6), ahead of e (4).
    await until(() => idsOf(heard.at(-1)!) === 'c a');
    expect((await teacher.get(row('a'))).fields).toEqual({ no: 3.6 });
    expect((await teacher.get(row('c'))).fields).toEqual({ no: 2 });
    release();
  });

  test('that nothing is known is told once nobody can be asked, and again when the server says so', async () => {
    await parent.setLine(false);
    const heard: Answer[] = [];
    const release = parent.watchQuery(collectionOf('nothing'), (answer) => heard.push(answer));
    await until(() => heard.length > 0);
    expect(heard).toEqual([{ documents: [], fromCache: true }]);
    await parent.setLine(true);
    await until(() => heard.length > 1);
    // The documents are the same as before, yet the answer is told again, because it now comes
    // from the server.
    expect(heard[1]).toEqual({ documents: [], fromCache: false });
    release();
  });

  test('what the server no longer finds is not found here either', async () => {
    const rows = collectionOf('deleted');
    await fill(teacher, rows, { a: {}, b: {}, c: {} });
    expect(idsOf(await parent.find(rows))).toBe('a b c');
    await teacher.write({ delete: documentIn(rows, 'a') });
    // The server's two documents begin with b. As a would sort before it, a must be gone, and the
    // cache has to forget it too.
    expect(idsOf(await parent.find({ ...rows, limit: 2 }))).toBe('b c');
    expect(idsOf(await parent.find(rows, 'cache'))).toBe('b c');
  });
});
