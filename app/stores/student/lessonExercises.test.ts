import type { ClassMaterial, ExerciseAnswer } from '@/foundation/records';
import { WAITING } from '@/foundation/outbox';
import { cloud } from '@/platform/cloud/memory';
import { classPath, createNavigation, openApp, read, schoolClass, until } from '../testKit';

const question = (key: string) => ({ key });
const material: ClassMaterial = {
  key: 'triangles',
  page_key: 1,
  point: 10,
  lesson: { key: 'lesson', questions: ['1', '2', '3', '4'].map(question) },
};
const answer = (key: string, correct: boolean): ExerciseAnswer => {
  return { key, index: Number(key) - 1, answer: { key: 'a' }, remainingScore: 100, score: correct ? 100 : 0, correct };
};

test('answers are scored as they come, and found again', async () => {
  const student = openApp({ key: 'student_1' });
  student.fetchClassManager(schoolClass('math'), createNavigation());
  student.fetchSelectedTopic(material, createNavigation());
  const answers = [answer('1', true), answer('2', false), answer('3', true), answer('4', true)];
  await student.exerciseTest(material, answers.slice(0, 1));
  expect(student.exerciseAnswer).toMatchObject({ totalCorrect: 2.5, totalCompleted: 25 });
  await student.exerciseTest(material, answers);
  expect(student.exerciseScore).toBe(7.5);

  const result = await read(`${classPath('math')}/lesson_exercises/student_1_triangles`);
  expect(result).toMatchObject({ totalCorrect: 7.5, totalCompleted: 100, subActivityKey: ['1', '2', '3', '4'] });
  expect(await read('students/student_1/student_work/math/lesson_exercises/student_1_triangles')).toEqual(result);

  student.fetchSelectedTopic({ ...material, key: 'circles' }, createNavigation());
  await student.exerciseAnswerCompleted('circles');
  expect([student.exerciseAnswer, student.exerciseScore]).toEqual([null, 0]);
  student.fetchSelectedTopic(material, createNavigation());
  await student.exerciseAnswerCompleted('triangles');
  expect(student.exerciseScore).toBe(7.5);
});

test('a result that comes after the lesson was left is dropped', async () => {
  const student = openApp({ key: 'student_2' });
  student.fetchClassManager(schoolClass('math'), createNavigation());
  student.fetchSelectedTopic(material, createNavigation());
  const late = student.exerciseTest(material, [answer('1', true)]);
  student.fetchSelectedTopic({ ...material, key: 'circles' }, createNavigation());
  await late;
  expect(student.exerciseAnswer).toBeNull();
});

test('answers that wait are replaced by those that hold them too, and go out after the lesson was left', async () => {
  const student = openApp({ key: 'student_3' });
  student.fetchClassManager(schoolClass('math'), createNavigation());
  student.fetchSelectedTopic(material, createNavigation());
  await cloud.setLine(false);
  const first = answer('1', true);
  expect(await student.exerciseTest(material, [first])).toEqual(WAITING);
  expect(await student.exerciseTest(material, [first, answer('2', true)])).toEqual(WAITING);
  // Opened again, the lesson shows them, although the school can't be asked.
  student.fetchSelectedTopic(material, createNavigation());
  await expect(student.exerciseAnswerCompleted('triangles')).rejects.toThrow('offline');
  expect(student.exerciseScore).toBe(5);
  student.fetchSelectedTopic({ ...material, key: 'circles' }, createNavigation());
  const { outbox } = student.stores;
  expect(outbox.acts).toHaveLength(1);
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  const result = await read(`${classPath('math')}/lesson_exercises/student_3_triangles`);
  expect(result).toMatchObject({ totalCorrect: 5 });
  expect(student.exerciseAnswer).toBeNull();
});
