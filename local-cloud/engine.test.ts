import { createAccount } from './accounts';
import { Engine } from './engine';

const lesson = 'academic_year/y/schedules/c/materials/m';

test('the office counts what stands below classes and lessons, also in the list of the batch', () => {
  const engine = new Engine();
  const ofBatch = 'institute_training_level_batch/b/schedules/c';
  const math = { key: 'c', batchKey: 'b', totalLesson: 2, total_lessons: 2 };
  engine.edit({ 'academic_year/y/schedules/c': math, [ofBatch]: math });
  engine.edit({ [lesson]: { key: 'm' }, [`${lesson}/comments/1`]: {}, [`${lesson}/liked/u`]: {} });
  engine.edit({ [`${lesson}/comments/1`]: { comment: 'changed' }, [`${lesson}/liked/u`]: null });

  expect(engine.documents.get('academic_year/y/schedules/c')).toEqual({ ...math, totalLesson: 3, total_lessons: 3 });
  expect(engine.documents.get(ofBatch)).toMatchObject({ totalLesson: 3 });
  expect(engine.documents.get(lesson)).toEqual({ key: 'm', total_comment: 1, total_liked: 0 });

  // The lecturer's app counts its own lessons.
  const counted = { ...math, totalLesson: 4, total_lessons: 3 };
  engine.edit({ 'academic_year/y/schedules/c': counted, [`${lesson}2`]: {} });
  expect(engine.documents.get('academic_year/y/schedules/c')).toMatchObject({ totalLesson: 4, total_lessons: 4 });
});

test('another school takes the place of this one, with its accounts and without faults', () => {
  const engine = new Engine();
  engine.edit({ 'lessons/a': {} });
  engine.accounts.signUp('a@school.test', 'password');
  engine.faults = { ...engine.faults, failWrites: 2, offline: true };
  engine.startOver({
    documents: { 'lessons/b': {} },
    accounts: { u: createAccount('u', 'b@school.test', 'password') },
  });
  expect([...engine.documents]).toEqual([['lessons/b', {}]]);
  expect(engine.accounts.all().map(({ email }) => email)).toEqual(['b@school.test']);
  expect(engine.faults).toMatchObject({ failWrites: 0, offline: false });
});
