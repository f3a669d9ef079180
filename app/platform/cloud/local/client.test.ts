import { createStorage } from '../../storage/memory';
import { createDevice, type Document, documentRef, type Fields, increment, school } from '../memory';

const homework = (id: string) => documentRef<Fields>('homework', id);

const settled = () => new Promise((resolve) => setTimeout(resolve));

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

test('a document is asked for once by all who read and watch it, and again after a lost line', async () => {
  const [teacher, student] = [createDevice(school), createDevice(school)];
  await teacher.write({ set: homework('shared'), fields: { marks: 1 } });
  const before = school.usage.read;
  const marks: unknown[] = [];
  const look = async () => (await student.get(homework('shared'))).fields?.marks;
  expect(await Promise.all([look(), look()])).toEqual([1, 1]);
  const releases = [1, 2].map(() => student.watch(homework('shared'), ({ fields }) => marks.push(fields?.marks)));
  expect(await Promise.all([look(), look()])).toEqual([1, 1]);
  expect(school.usage.read - before).toBe(2);

  releases[0]?.();
  await teacher.write({ update: homework('shared'), fields: { marks: 2 } });
  await student.whenUpToDate();
  expect(await look()).toBe(2);
  await student.setLine(false);
  expect(await student.get(homework('shared'))).toMatchObject({ fields: { marks: 2 }, fromCache: true });
  await teacher.write({ update: homework('shared'), fields: { marks: 3 } });
  await student.setLine(true);
  expect(await look()).toBe(3);
  await settled();
  expect([...new Set(marks)]).toEqual([1, 2, 3]);
});
