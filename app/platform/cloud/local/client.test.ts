import { createStorage } from '../../storage/memory';
import {
  type Answer,
  createDevice,
  type Document,
  documentRef,
  type Fields,
  increment,
  type Query,
  school,
} from '../memory';

const homework = (id: string) => documentRef<Fields>('homework', id);

const settled = () => new Promise((resolve) => setTimeout(resolve));

test('writes without a line are seen here at once, and go out once and in their order when it is back', async () => {
  const [teacher, student] = [createDevice(school), createDevice(school)];
  await teacher.write({ set: homework('essay'), fields: { marks: 1 } });
  await teacher.setLine(false);
  const writes = [2, 3].map((by) => teacher.write({ update: homework('essay'), fields: { marks: increment(by) } }));
  expect((await teacher.get(homework('essay'))).fields).toEqual({ marks: 6 });
  expect((await student.get(homework('essay'))).fields).toEqual({ marks: 1 });

  await teacher.setLine(true);
  expect(await Promise.all(writes)).toEqual(['saved', 'saved']);
  expect((await student.get(homework('essay'))).fields).toEqual({ marks: 6 });
});

test('a write whose answer is lost is not done twice', async () => {
  const device = createDevice(school);
  await device.write({ set: homework('poem'), fields: { marks: 1 } });
  const { write } = school;
  jest.spyOn(school, 'write').mockImplementationOnce((...args) => {
    write.apply(school, args);
    void device.setLine(false);
  });
  const written = device.write({ update: homework('poem'), fields: { marks: increment(1) } });
  await settled();
  await device.setLine(true);
  expect(await written).toBe('saved');
  expect((await device.get(homework('poem'), 'server')).fields).toEqual({ marks: 2 });
});

test('a write that is refused later is taken back', async () => {
  const [teacher, student] = [createDevice(school), createDevice(school)];
  await teacher.write({ set: homework('map'), fields: { marks: 1 } });
  const heard: (Fields | null)[] = [];
  student.watch(homework('map'), ({ fields }) => heard.push(fields));
  await settled();

  await student.setLine(false);
  const written = student.write({ update: homework('map'), fields: { marks: 2 } });
  await teacher.write({ delete: homework('map') });
  expect(heard).toEqual([{ marks: 1 }, { marks: 2 }]);
  await student.setLine(true);
  await expect(written).rejects.toMatchObject({ code: 'not-found' });
  expect(heard.at(-1)).toBeNull();
});

test('where reads are slow, an own write stays to be seen until the news of it comes', async () => {
  const device = createDevice(school);
  await device.write({ set: homework('slow'), fields: { marks: 1 } });
  const heard: unknown[] = [];
  device.watchQuery({ collection: 'homework', where: [['marks', '>=', 1]] }, ({ documents }) =>
    heard.push(documents.find(({ id }) => id === 'slow')?.fields.marks),
  );
  await settled();
  heard.length = 0;
  school.faults = { ...school.faults, readDelayMs: 20 };
  await device.write({ update: homework('slow'), fields: { marks: 2 } });
  await device.get(homework('slow'));
  school.faults = { ...school.faults, readDelayMs: 0 };
  expect(heard).toEqual([2]);
});

test('after a lost line, watches tell what changed meanwhile and nothing else', async () => {
  const [teacher, student] = [createDevice(school), createDevice(school)];
  await teacher.write({ set: homework('kept'), fields: {} }, { set: homework('changed'), fields: { marks: 1 } });
  const kept: Document[] = [];
  const changed: Document[] = [];
  student.watch(homework('kept'), (document) => kept.push(document));
  student.watch(homework('changed'), (document) => changed.push(document));
  await settled();
  await student.setLine(false);
  await teacher.write({ update: homework('changed'), fields: { marks: 2 } });
  await student.setLine(true);
  await settled();
  expect(kept).toHaveLength(1);
  expect(changed.map(({ fields }) => fields?.marks)).toEqual([1, 2]);
});

test('that nothing is known is told once nobody can be asked, and again when the server says so', async () => {
  const device = createDevice(school);
  await device.setLine(false);
  const heard: Answer[] = [];
  device.watchQuery({ collection: 'none' }, (answer) => heard.push(answer));
  await settled();
  expect(heard).toEqual([{ documents: [], fromCache: true }]);
  await device.setLine(true);
  await settled();
  expect(heard.slice(1)).toEqual([{ documents: [], fromCache: false }]);
});

test('what the server no longer finds is not found here either', async () => {
  const [teacher, student] = [createDevice(school), createDevice(school)];
  const lessons: Query = { collection: 'lessons', orderBy: [['no']], limit: 2 };
  const idsOf = ({ documents }: Answer) => documents.map(({ id }) => id).join('');
  const lesson = (id: string, no: number) => ({ set: documentRef('lessons', id), fields: { no } });
  await teacher.write(lesson('a', 1), lesson('b', 2), lesson('c', 3));
  expect(idsOf(await student.find({ ...lessons, limit: undefined }))).toBe('abc');
  await teacher.write({ delete: documentRef('lessons', 'a') });
  expect(idsOf(await student.find(lessons))).toBe('bc');
  expect(idsOf(await student.find(lessons, 'cache'))).toBe('bc');
});

test('a call that may have arrived is not made again', async () => {
  const device = createDevice(school);
  const { signUp } = school.accounts;
  jest.spyOn(school.accounts, 'signUp').mockImplementationOnce((...args) => {
    void device.setLine(false);
    return signUp.apply(school.accounts, args);
  });
  await expect(device.accounts.signUp('lost@school.test', 'password')).rejects.toMatchObject({ code: 'offline' });
  expect(await device.accounts.currentUser()).toBeNull();
  await device.setLine(true);
  await expect(device.accounts.signUp('lost@school.test', 'password')).rejects.toMatchObject({ code: 'email-in-use' });
});

test('a device stays signed in over a restart without a line, until the school says that the account is gone', async () => {
  const storage = createStorage();
  const user = await createDevice(school, storage).accounts.signUp('kept@school.test', 'password');
  const other = createDevice(school);
  await other.accounts.signIn('kept@school.test', 'password');

  const restarted = createDevice(school, storage);
  await restarted.setLine(false);
  const heard: unknown[] = [];
  restarted.accounts.watchUser((now) => heard.push(now));
  expect(await restarted.accounts.currentUser()).toEqual(user);
  await other.accounts.deleteAccount();
  await restarted.setLine(true);
  await settled();
  expect(heard).toEqual([user, null]);
  expect(await createDevice(school, storage).accounts.currentUser()).toBeNull();
});

test('messages of its topics reach a device, also after a restart, until its identity is deleted', async () => {
  const storage = createStorage();
  const device = createDevice(school, storage);
  await device.push.subscribe('class-7a');
  await device.push.subscribe('class-8b');
  await device.push.unsubscribe('class-8b');
  const token = await device.push.token();

  const restarted = createDevice(school, storage);
  const heard: unknown[] = [];
  const release = restarted.push.onMessage((message) => heard.push(message.data));
  await settled();
  const push = (text: string) => ['class-7a', 'class-8b'].forEach((topic) => school.push(topic, { data: { text } }));
  push('hello');
  await settled();
  expect(heard).toEqual([{ text: 'hello' }]);
  expect(await restarted.push.token()).toBe(token);

  await restarted.push.deleteIdentity();
  push('nobody hears this');
  await settled();
  expect(heard).toHaveLength(1);
  expect(await restarted.push.token()).not.toBe(token);
  release();
});
