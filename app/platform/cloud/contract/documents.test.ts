import type { Document, DocumentRef, Fields, Query, Write } from '../types';
import type { Device } from '../memory';
import { arrayRemove, arrayUnion, DELETE_FIELD, documentRef, geoPoint, increment, SERVER_TIME } from '../values';
import { onEachCloud, run, until } from './devices';

const lesson = <Stored = Fields>(id: string) => documentRef<Stored>(`lessons-${run}`, id);

onEachCloud((teacher, student) => {
  test('what one device writes, the other reads and hears of, until it listens no more', async () => {
    const ref = lesson('algebra');
    const heard: Document[] = [];
    const release = student.watch(ref, (document) => heard.push(document));
    await until(() => heard.length > 0);
    expect(heard).toEqual([{ id: 'algebra', fields: null, fromCache: false }]);

    const fields = { title: 'អាល់ហ្សែប', at: new Date(1767225600123), pages: [{ number: 1 }], note: null };
    expect(await teacher.write({ set: ref, fields })).toBe('saved');
    await until(() => heard.length > 1);
    expect(heard[1]).toEqual({ id: 'algebra', fields, fromCache: false });
    expect(await student.get(ref)).toEqual(heard[1]);

    await teacher.write({ delete: ref });
    await until(() => heard.length > 2);
    expect(heard[2]?.fields).toBeNull();

    release();
    release();
    await teacher.write({ set: ref, fields: {} });
    expect(await student.get(ref, 'server')).toEqual({ id: 'algebra', fields: {}, fromCache: false });
    expect(heard).toHaveLength(3);
  });

  test('a watcher hears of a write on its own device before the write is done', async () => {
    const ref = lesson('own');
    const heard: Document[] = [];
    const release = teacher.watch(ref, (document) => heard.push(document));
    await until(() => heard.length > 0);
    await teacher.write({ set: ref, fields: { at: SERVER_TIME, title: 'Own' } });
    expect(heard.at(-1)?.fields).toEqual({ at: expect.any(Date), title: 'Own' });
    const stored = await student.get(ref);
    await until(() => String(heard.at(-1)?.fields?.at) === String(stored.fields?.at));
    release();
  });

  test('a device that clears its cache knows nothing of before, and goes on watching', async () => {
    const [read, watched] = [lesson('read'), lesson('watched')];
    await teacher.write({ set: read, fields: { title: 'Private' } }, { set: watched, fields: { title: 'First' } });
    const heard: unknown[] = [];
    const release = student.watch(watched, ({ fields }) => heard.push(fields?.title));
    await until(() => heard.length > 0);
    expect((await student.get(read)).fields).toEqual({ title: 'Private' });

    const [late] = await Promise.all([student.get(read), student.clearCache()]);
    expect(late.fields).toEqual({ title: 'Private' });
    await student.clearCache();
    expect(await student.get(read, 'cache')).toEqual({ id: 'read', fields: null, fromCache: true });
    await teacher.write({ update: watched, fields: { title: 'Second' } });
    await until(() => heard.at(-1) === 'Second');
    release();
  });

  test('what waits for a line is given up with the cache', async () => {
    const ref = lesson('unsent');
    await student.setLine(false);
    void student.write({ set: ref, fields: { title: 'Of the former person' } });
    await until(async () => !!(await student.get(ref, 'cache')).fields);
    await student.clearCache();
    await student.setLine(true);
    const next = lesson('next');
    expect(await student.write({ set: next, fields: {} })).toBe('saved');
    expect((await teacher.get(ref, 'server')).fields).toBeNull();
  });

  const map = { deep: { old: 1, list: [1, 2] }, kept: true };
  test.each<[string, Fields | null, 'set' | 'merge' | 'update', Fields, Fields]>([
    ['set replaces the document', { map }, 'set', { other: 1 }, { other: 1 }],
    [
      'a merge reaches into maps',
      { map },
      'merge',
      { map: { deep: { new: 2 } } },
      { map: { ...map, deep: { ...map.deep, new: 2 } } },
    ],
    [
      'a merge replaces lists',
      { map },
      'merge',
      { map: { deep: { list: [3] } } },
      { map: { ...map, deep: { old: 1, list: [3] } } },
    ],
    ['a merge takes a dot as a letter', { a: { b: 1 } }, 'merge', { 'a.b': 2 }, { a: { b: 1 }, 'a.b': 2 }],
    ['a merge makes a missing document', null, 'merge', { a: { b: 1 } }, { a: { b: 1 } }],
    ['a merge with an empty map empties it', { map, a: 1 }, 'merge', { map: {} }, { map: {}, a: 1 }],
    [
      'a merge with nothing but undefined in a map leaves it',
      { map },
      'merge',
      { map: { deep: { old: undefined } } },
      { map },
    ],
    ['a merge deletes fields', { map }, 'merge', { map: { deep: DELETE_FIELD } }, { map: { kept: true } }],
    [
      'an update reaches into maps by dots',
      { map },
      'update',
      { 'map.deep.old': 2, 'map.new.er': 3 },
      { map: { ...map, deep: { ...map.deep, old: 2 }, new: { er: 3 } } },
    ],
    ['an update replaces a whole map', { map, a: 1 }, 'update', { map: { b: 2 } }, { map: { b: 2 }, a: 1 }],
    ['an update puts a map in place of a number', { a: 5 }, 'update', { 'a.b': 1 }, { a: { b: 1 } }],
    [
      'an update deletes fields',
      { map, a: 1 },
      'update',
      { a: DELETE_FIELD, 'map.deep': DELETE_FIELD, none: DELETE_FIELD },
      { map: { kept: true } },
    ],
    [
      'a merge has nothing to delete from where there is no map',
      { a: 'text' },
      'merge',
      { a: { b: DELETE_FIELD }, none: { b: DELETE_FIELD } },
      { a: 'text' },
    ],
    ['neither has an update', { a: 'text' }, 'update', { 'a.b': DELETE_FIELD, 'none.b': DELETE_FIELD }, { a: 'text' }],
    [
      'undefined fields are left out',
      { a: 1 },
      'update',
      { a: undefined, b: undefined, c: { d: undefined, e: null } },
      { a: 1, c: { e: null } },
    ],
    ['undefined in a list is null', null, 'set', { list: [1, undefined] }, { list: [1, null] }],
    [
      'increment',
      { a: 1, b: 'text', deep: { c: 1.5 } },
      'update',
      { a: increment(2), b: increment(2), none: increment(-1), 'deep.c': increment(1) },
      { a: 3, b: 2, none: -1, deep: { c: 2.5 } },
    ],
    [
      'union',
      { a: [1, { key: 'x' }], b: 'text' },
      'update',
      { a: arrayUnion({ key: 'x' }, 2, 2), b: arrayUnion(1), none: arrayUnion(1) },
      { a: [1, { key: 'x' }, 2], b: [1], none: [1] },
    ],
    [
      'remove',
      { a: [1, { key: 'x' }, 2, 1] },
      'merge',
      { a: arrayRemove({ key: 'x' }, 1), none: arrayRemove(1) },
      { a: [2], none: [] },
    ],
    [
      'server values in a new document',
      null,
      'set',
      { a: increment(2), b: arrayUnion(1, 1), c: { d: arrayRemove(1) } },
      { a: 2, b: [1], c: { d: [] } },
    ],
  ])('%s', async (name, before, how, fields, after) => {
    const ref = lesson(name);
    if (before) await teacher.write({ set: ref, fields: before });
    await teacher.write(how === 'update' ? { update: ref, fields } : { set: ref, fields, merge: how === 'merge' });
    expect((await student.get(ref)).fields).toEqual(after);
  });

  test('a batch is all or nothing', async () => {
    const [kept, fresh, gone] = [lesson('kept'), lesson('fresh'), lesson('gone')];
    await teacher.write({ set: kept, fields: { mark: 1 } });
    const heard: (Fields | null)[] = [];
    const release = teacher.watch(kept, ({ fields }) => heard.push(fields));
    await until(() => heard.length > 0);

    const writes: Write[] = [{ set: fresh, fields: {} }, { delete: kept }, { update: gone, fields: { mark: 2 } }];
    await expect(teacher.write(...writes)).rejects.toMatchObject({ code: 'not-found' });
    expect((await student.get(kept)).fields).toEqual({ mark: 1 });
    expect((await student.get(fresh)).fields).toBeNull();
    await until(() => heard.at(-1)?.mark === 1);
    release();

    await teacher.write(
      { set: gone, fields: { mark: 1 } },
      { update: gone, fields: { mark: increment(1) } },
      ...writes,
    );
    expect((await student.get(gone)).fields).toEqual({ mark: 2 });
    expect((await student.get(kept)).fields).toBeNull();
    expect(await teacher.write()).toBe('saved');
  });

  test('a reference that was stored and read back works like a new one', async () => {
    const author = lesson('author');
    await teacher.write({ set: author, fields: { name: 'Dara' } });
    const post = lesson<{ author: typeof author }>('post');
    const place = geoPoint(11.55, 104.92);
    await teacher.write({ set: post, fields: { author, place, all: [{ author }] } });

    const { fields } = await student.get(post);
    expect(fields).toEqual({ author, place, all: [{ author }] });
    expect((await student.get(fields!.author)).fields).toEqual({ name: 'Dara' });
    await student.write({ update: fields!.author, fields: { name: 'Sokha', from: fields!.author } });
    expect((await teacher.get(author)).fields).toEqual({ name: 'Sokha', from: author });
  });

  test("the server's time is one for a whole batch", async () => {
    const before = Date.now();
    await teacher.write(
      { set: lesson('first'), fields: { at: SERVER_TIME, in: { map: SERVER_TIME } } },
      { set: lesson('second'), fields: { at: SERVER_TIME }, merge: true },
    );
    const first = (await student.get(lesson<{ at: Date }>('first'))).fields!;
    const second = (await student.get(lesson<{ at: Date }>('second'))).fields!;
    expect(Math.abs(first.at.getTime() - before)).toBeLessThan(5000);
    expect(first).toEqual({ at: second.at, in: { map: second.at } });
  });

  test('a path with an empty key reads as missing and refuses writes', async () => {
    const ref = documentRef('lessons', undefined, 'pages', 'p');
    const missing = { id: 'p', fields: null, fromCache: false };
    expect(await student.get(ref)).toEqual(missing);
    expect((await student.get(documentRef('lessons', ''), 'server')).fields).toBeNull();
    const heard: unknown[] = [];
    const release = student.watch(ref, (document) => heard.push(document));
    await until(() => heard.length > 0);
    expect(heard).toEqual([missing]);
    release();

    const other = lesson('beside-an-empty-key');
    for (const write of [
      { set: ref, fields: {} },
      { update: ref, fields: {} },
      { delete: documentRef('lessons', '') },
    ]) {
      await expect(teacher.write({ set: other, fields: {} }, write)).rejects.toMatchObject({ code: 'invalid' });
    }
    expect((await student.get(other)).fields).toBeNull();
  });

  test.each<[string, Fields]>([
    ['a list in a list', { list: [[1]] }],
    ['a deletion where nothing is merged', { a: DELETE_FIELD }],
    ['a server value in a list', { list: [SERVER_TIME] }],
    ['a server value in a map in a list', { list: [{ at: SERVER_TIME }] }],
    ['a reference with an empty key', { of: documentRef('lessons', '') }],
  ])('refuses %s', async (_name, fields) => {
    await expect(teacher.write({ set: lesson('refused'), fields })).rejects.toMatchObject({ code: 'invalid' });
    expect((await student.get(lesson('refused'))).fields).toBeNull();
  });

  test('the same object comes back until the document changes', async () => {
    const ref = lesson('still');
    await teacher.write({ set: ref, fields: { list: [{ at: new Date(5) }] } });
    const { fields } = await student.get(ref);
    expect((await student.get(ref)).fields).toBe(fields);
    await teacher.write({ update: ref, fields: { more: 1 } });
    expect((await student.get(ref)).fields).not.toBe(fields);
  });

  test('a new id is 20 letters and digits, and nothing is written', async () => {
    const ids = [teacher.newId(), teacher.newId(), student.newId()];
    expect(new Set(ids).size).toBe(3);
    for (const id of ids) expect(id).toMatch(/^[A-Za-z0-9]{20}$/);
  });

  test('without a line, what is known is read, and writes go out later', async () => {
    const [known, unknown] = [lesson('known'), lesson('unknown')];
    await teacher.write({ set: known, fields: { mark: 1 } }, { set: unknown, fields: { mark: 1 } });
    const heard: Document[] = [];
    const release = student.watch(known, (document) => heard.push(document));
    await until(() => heard.length > 0);

    await student.setLine(false);
    expect(await student.get(known)).toEqual({ id: 'known', fields: { mark: 1 }, fromCache: true });
    expect(await student.get(known, 'cache')).toEqual({ id: 'known', fields: { mark: 1 }, fromCache: true });
    expect(await student.get(unknown)).toEqual({ id: 'unknown', fields: null, fromCache: true });
    await expect(student.get(known, 'server')).rejects.toMatchObject({ code: 'offline' });

    const written = student.write({ update: known, fields: { mark: 2 } });
    await until(() => heard.at(-1)?.fields?.mark === 2);
    expect(await written).toBe('pending');
    expect((await teacher.get(known)).fields).toEqual({ mark: 1 });

    await student.setLine(true);
    const arrived: Document[] = [];
    const releaseOther = teacher.watch(known, (document) => arrived.push(document));
    await until(() => arrived.at(-1)?.fields?.mark === 2);
    release();
    releaseOther();
  });

  test('what is sent is at the server at once, and can be waited for here', async () => {
    const ref = lesson('sent');
    const heard: string[] = [];
    const sentOnes: Query = { collection: `lessons-${run}`, where: [['sent', '>', 0]] };
    const release = student.watchQuery(sentOnes, ({ documents }) =>
      heard.push(documents.map(({ fields }) => fields.sent).join()),
    );
    await until(() => heard.length > 0);
    for (let sent = 1; sent <= 5; sent += 1) {
      await student.send(
        { set: ref, fields: { sent, at: SERVER_TIME } },
        { update: ref, fields: { 'map.deep': sent } },
      );
      expect((await teacher.get(ref, 'server')).fields).toEqual({ sent, at: expect.any(Date), map: { deep: sent } });
      expect(heard.at(-1)).toBe(`${sent}`);
    }
    release();
  });

  test('changes that two devices make to a document at the same moment both stay', async () => {
    const ref: DocumentRef<{ readonly names: readonly string[] }> = lesson('changed');
    const addTo = (device: Device, name: string) =>
      device.change(ref, async (stored) => [{ set: ref, fields: { names: [...(stored?.names ?? []), name] } }]);
    await Promise.all([addTo(teacher, 'Dara'), addTo(student, 'Bopha')]);
    await Promise.all([addTo(teacher, 'Sokha'), addTo(student, 'Vanna'), student.change(ref, async () => [])]);
    const { fields } = await teacher.get(ref, 'server');
    expect([...(fields?.names ?? [])].sort()).toEqual(['Bopha', 'Dara', 'Sokha', 'Vanna']);
    await student.setLine(false);
    await expect(addTo(student, 'Late')).rejects.toMatchObject({ code: 'offline' });
    await student.setLine(true);
  });

  test('a change is made anew when the document was changed and changed back meanwhile', async () => {
    const ref: DocumentRef<{ readonly mark: number }> = lesson('changed back');
    await teacher.write({ set: ref, fields: { mark: 1 } });
    let tries = 0;
    await student.change(ref, async () => {
      tries += 1;
      if (tries === 1) for (const mark of [2, 1]) await teacher.write({ set: ref, fields: { mark } });
      return [{ set: ref, fields: { mark: 3 } }];
    });
    expect(tries).toBe(2);
  });

  test('what can not be sent fails whole, and does not follow later', async () => {
    const [ref, gone] = [lesson('unsent'), lesson('never there')];
    const refused = student.send({ set: ref, fields: {} }, { update: gone, fields: { mark: 1 } });
    await expect(refused).rejects.toMatchObject({ code: 'not-found' });
    await student.setLine(false);
    await expect(student.send({ set: ref, fields: { mark: 1 } })).rejects.toMatchObject({ code: 'offline' });
    await student.setLine(true);
    await student.write({ set: gone, fields: {} });
    expect((await teacher.get(gone, 'server')).fields).toEqual({});
    expect((await teacher.get(ref, 'server')).fields).toBeNull();
  });
});
