import type { ClassMaterial, LessonComment } from '@/foundation/records';
import { cloud } from '@/platform/cloud';
import { createDevice, school } from '@/platform/cloud/memory';
import { arrayUnion } from '@/platform/cloud/values';
import { classPath, createNavigation, openApp, put, read, schoolClass, until } from '../testKit';
import { fetchLessonSections, likeTopic } from './unused';

const classmate = createDevice(school);
afterEach(() => jest.restoreAllMocks());

/** Opens a class with so many lessons for a student. The latest one has the highest number. */
async function openClass(key: string, count: number) {
  const schedule = schoolClass(key, { totalLesson: count });
  const numbers = Array.from({ length: count }, (_, index) => index + 1);
  const lessons = numbers.map((number) => [
    `${classPath(key)}/materials/${number}`,
    { key: `${number}`, page_key: number },
  ]);
  await put({ [classPath(key)]: schedule, ...Object.fromEntries(lessons) });
  const student = openApp({ key: 'student_1' });
  student.fetchClassManager(schedule, createNavigation());
  return student;
}

const keysOf = (lessons: readonly ClassMaterial[]) => lessons.map(({ key }) => key).join(' ');

test.each([
  [4, '4 3 2 1', '4 3 2 1'],
  [5, '5 4 3 2 1', '5 4 3 2 1'],
  [7, '7 6 5 4 3', '7 6 5 4 3 2 1'],
])('%i lessons come in pages', async (count, first, all) => {
  const student = await openClass(`class_of_${count}`, count);
  const reads = jest.spyOn(cloud, 'find');
  await student.fetchClassMaterial();
  expect(keysOf(student.data)).toBe(first);
  await Promise.all([student.fetchMoreLesson(), student.fetchMoreLesson()]);
  const done = jest.fn();
  await student.fetchMoreLesson(done);
  expect(keysOf(student.data)).toBe(all);
  expect(done).toHaveBeenCalledWith(student.data);
  expect(reads).toHaveBeenCalledTimes(count < 5 ? 1 : 2);
});

test('lessons that were given in the same second all come, though some are taken back meanwhile', async () => {
  const student = await openClass('copied', 0);
  const keys = Array.from({ length: 12 }, (_, index) => `lesson ${index + 10}`);
  const lesson = (key: string) => `${classPath('copied')}/materials/${key}`;
  await put(Object.fromEntries(keys.map((key) => [lesson(key), { key, page_key: 20260101080000 }])));
  await student.fetchClassMaterial();
  await classmate.write({ delete: { $ref: lesson(student.data.at(-1)?.key ?? '') } });
  await student.fetchMoreLesson();
  await student.fetchMoreLesson();
  expect(student.data.map(({ key }) => key)).toEqual(keys.reverse());
});

test('pages that come after the class was left are dropped', async () => {
  const student = await openClass('left', 7);
  await student.fetchClassMaterial();
  const late = [student.fetchMoreLesson(), student.fetchRefreshLesson(), student.fetchClassMaterial()];
  student.fetchClassManager(schoolClass('next'), createNavigation());
  await Promise.all(late);
  expect(student.data).toEqual([]);
  expect(student.lastVisibleLesson).toBeNull();
});

test('lessons that are added meanwhile are counted until a refresh', async () => {
  const student = await openClass('growing', 2);
  student.fetchSelectedLesson();
  await put({ [classPath('growing')]: schoolClass('growing', { totalLesson: 4 }) }, classmate);
  await until(() => student.totalLessonUpComming === 2);
  await student.fetchRefreshLesson();
  expect(student).toMatchObject({ totalCurrentLesson: 4, totalLessonUpComming: 0, data: [{ key: '2' }, { key: '1' }] });

  student.unsubscribeLessonRef();
  await put({ [classPath('growing')]: schoolClass('growing', { totalLesson: 5 }) }, classmate);
  expect(student.totalLessonUpComming).toBe(0);
});

test('two students like a lesson at once, and one takes it back', async () => {
  const student = await openClass('liked', 1);
  await student.fetchClassMaterial();
  const path = `${classPath('liked')}/materials/1`;
  const open = () => student.data[0] && student.fetchSelectedTopic(student.data[0], createNavigation());
  open();
  await Promise.all([
    likeTopic(student),
    classmate.write({ update: { $ref: path }, fields: { likeData: arrayUnion('student_2') } }),
  ]);
  expect(await read(path)).toMatchObject({ likeData: expect.arrayContaining(['student_1', 'student_2']) });

  open();
  expect(student.likeTopicData).toEqual(['student_1']);
  await likeTopic(student, '1');
  expect(student.likeTopicData).toEqual([]);
  expect(await read(path)).toMatchObject({ likeData: ['student_2'] });
});

test('the like of a card', async () => {
  const student = await openClass('cards', 1);
  const path = `${classPath('cards')}/materials/1/liked/student_1`;
  await student.likeUnLikeLesson('year_2026', 'cards', '1');
  expect(await read(path)).toMatchObject({ key: 'student_1', classKey: 'cards', createdDate: expect.any(Date) });
  await student.likeUnLikeLesson('year_2026', 'cards', '1', 'student_1');
  expect(await read(path)).toBeNull();
});

test.each([
  ['pdf', 'VIEW_LESSON_BOOK'],
  ['audio_reading', 'VIEW_LESSON_BOOK'],
  ['content', 'VIEW_LESSON'],
])('a lesson of the type %s opens %s', (key, route) => {
  const navigation = createNavigation();
  openApp({ key: 'student_1' }).fetchSelectedTopic(
    { key: '1', page_key: 1, lesson: { key: 'lesson', lessonType: { key } } },
    navigation,
  );
  expect(navigation.opened).toEqual([route]);
});

test('comments of a classmate appear by themselves, and not under the next lesson', async () => {
  const student = await openClass('talking', 2);
  await student.fetchClassMaterial();
  const [second, first] = student.data as [ClassMaterial, ClassMaterial];
  const comment = (key: string, page_key: number) => ({ key, page_key, comment: key }) as LessonComment;
  const at = (key: string) => `${classPath('talking')}/materials/1/comments/${key}`;

  student.fetchSelectedTopic(first, createNavigation());
  student.fetchSelectedTopicComments();
  await put({ [at('later')]: comment('later', 2) }, classmate);
  const done = jest.fn();
  await student.postTopicComment(comment('earlier', 1), done);
  expect(done).toHaveBeenCalledWith(true);
  await until(() => student.topicComments.length === 2);
  expect(student.topicComments.map(({ key }) => key)).toEqual(['earlier', 'later']);

  student.fetchSelectedTopic(second, createNavigation());
  await put({ [at('last')]: comment('last', 3) }, classmate);
  expect(student.topicComments).toEqual([]);
});

test('where a lesson was taken from: its sections, and the chapters of the course', async () => {
  const course = 'instructors/teacher_1/courses/biology';
  await put({
    [`${course}/lessons/cells/sections/second`]: { key: 'second', page_key: 2 },
    [`${course}/lessons/cells/sections/first`]: { key: 'first', page_key: 1 },
    [`${course}/group_lessons/old`]: { key: 'old', created_at: new Date(2025, 0) },
    [`${course}/group_lessons/new`]: { key: 'new', created_at: new Date(2026, 0) },
  });
  const student = openApp({ key: 'student_1' });
  student.selectedClass = schoolClass('biology_8a', { instructor: { key: 'teacher_1' }, contentKey: 'biology' });
  student.selectedTopic = { key: '1', page_key: 1, lesson: { key: 'cells', classKey: 'biology' } };
  await fetchLessonSections(student);
  student.fetchLessonChapter();
  await until(() => student.lessonChapter.length > 0);
  expect(student.sectionLesson.map(({ key }) => key)).toEqual(['first', 'second']);
  expect(student.lessonChapter.map(({ key }) => key)).toEqual(['new', 'old']);
});
