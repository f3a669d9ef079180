import type { Reply } from '../app/platform/cloud/local/protocol';
import { arrayUnion, documentRef, increment, SERVER_TIME } from '../app/platform/cloud/values';
import { createAccount } from './accounts';
import { Engine } from './engine';
import { openSession } from './session';

const math = 'academic_year/y/schedules/c';
const ofBatch = 'institute_training_level_batch/b/schedules/c';
const lesson = `${math}/materials/m`;

test('the office counts what stands below classes and lessons, also where these are listed again', () => {
  const engine = new Engine();
  const class8A = { key: 'c', batchKey: 'b', totalLesson: 2, total_lessons: 2 };
  engine.edit({ [math]: class8A, [ofBatch]: class8A, 'academic_year/y/lessons/m': { key: 'm' } });
  engine.edit({ [lesson]: { key: 'm' }, [`${lesson}/comments/1`]: {}, [`${lesson}/liked/u`]: {} });
  engine.edit({ [`${lesson}/comments/1`]: { comment: 'changed' }, [`${lesson}/liked/u`]: null });

  const { documents } = engine;
  expect(documents.get(math)).toEqual({ ...class8A, total_lessons: 3 });
  expect(documents.get(ofBatch)).toEqual(documents.get(math));
  expect(documents.get(lesson)).toEqual({ key: 'm', total_comment: 1, total_liked: 0 });
  expect(documents.get('academic_year/y/lessons/m')).toEqual(documents.get(lesson));

  // The app itself counts a lecturer's lessons.
  engine.write('assign', [
    { set: documentRef(`${math}/materials/m2`), fields: {} },
    { update: documentRef(math), fields: { totalLesson: increment(1) } },
  ]);
  expect(documents.get(math)).toEqual({ ...class8A, totalLesson: 3, total_lessons: 4 });
  expect(documents.get(ofBatch)).toEqual(documents.get(math));

  // A test that writes a class with its counters must find them as it wrote them.
  const other = 'academic_year/y/schedules/d';
  engine.edit({ [other]: { total_classwork: 7 }, [`${other}/classwork/1`]: {}, [`${other}/discussion/1`]: {} });
  expect(documents.get(other)).toEqual({ total_classwork: 7, totalDiscussion: 1 });
});

test('a watcher is told only when its own answer changed', () => {
  const engine = new Engine();
  const told: string[] = [];
  engine.documents.watchQuery({ collection: 'lessons', where: [['open', '==', true]] }, (found) =>
    told.push(found.map(({ id }) => id).join()),
  );
  const write = (id: string, fields: object) =>
    engine.write(JSON.stringify([id, fields]), [{ set: { $ref: id }, fields }]);
  write('lessons/a', { open: true, tags: [1] });
  write('lessons/b', { open: false });
  write('lessons/a/pages/1', { open: true });
  write('other/a', { open: true });
  engine.write('again', [{ update: documentRef('lessons', 'a'), fields: { tags: arrayUnion(1) } }]);
  expect(told).toEqual(['', 'a']);
  write('lessons/b', { open: true });
  expect(told).toEqual(['', 'a', 'a,b']);
});

test('slow reads tell what is there by then, and writes do not wait for them', () => {
  jest.useFakeTimers();
  const engine = new Engine();
  const replies: Reply[] = [];
  const { receive } = openSession(engine, (reply) => replies.push(reply), 0);
  const ref = documentRef('lessons', 'a');
  engine.faults = { ...engine.faults, readDelayMs: 3000 };
  receive({ id: 1, call: 'watch', args: [ref] });
  engine.faults = { ...engine.faults, readDelayMs: 0 };
  receive({ id: 2, call: 'write', args: ['w', [{ set: ref, fields: { mark: 1 } }]] });
  expect(replies).toEqual([{ id: 2, value: [{ mark: 1 }] }]);
  jest.runAllTimers();
  expect(replies.slice(1)).toEqual([{ id: 1, value: { mark: 1 } }]);
  jest.useRealTimers();
});

test("another school takes the place of this one, with its accounts and clock, and everybody's watches go on", () => {
  const engine = new Engine();
  const told: unknown[] = [];
  engine.edit({ 'lessons/a': { at: 1 } });
  engine.documents.watch('lessons/a', (fields) => told.push(fields));
  engine.accounts.signUp('a@school.test', 'password');
  engine.presence.update('status/a', { at: SERVER_TIME });
  engine.faults = { ...engine.faults, failWrites: 2, offline: true };
  engine.clockOffset = 5000;
  engine.startOver({
    documents: { 'lessons/b': {} },
    accounts: { u: createAccount('u', 'b@school.test', 'password') },
  });
  expect([...engine.documents]).toEqual([['lessons/b', {}]]);
  expect(told).toEqual([{ at: 1 }, null]);
  expect(engine.accounts.all().map(({ email }) => email)).toEqual(['b@school.test']);
  expect(engine.presence.read('status/a')).toBeNull();
  expect(engine.faults).toMatchObject({ failWrites: 0, offline: false });
  expect(engine.now().getTime() - Date.now()).toBeLessThan(1000);
});
