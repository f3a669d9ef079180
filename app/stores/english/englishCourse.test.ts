/*
 * Drives the student store through the calls a page would make, against a cloud that lives in
 * memory. The records of one level are written once, before the tests, and each test opens its own
 * store from the same profile. Progress and answers then go through the stored documents, so many
 * checks write or read a path directly instead of looking at the store alone. Watchers and
 * background writes report later than the call that started them, which is why such values are
 * awaited with `until`.
 */
import { cloud, createDevice, documentRef, school } from '@/platform/cloud/memory';
import { shownAlerts } from '@/platform/alerts/memory';
import type { ActivityResult } from '@/foundation/records';
import { files } from '@/platform/files';
import { createNavigation, openApp, put, read, until } from '../testKit';
import { fetchLevelGrading, fetchRecent } from './unused';

const level = 'resource_programs/path/levels/explorer';
/**
 * Has to equal the path that `progressRef` builds from the keys in `profile`, or the store would
 * watch a different document than the tests write.
 */
const progress = 'students/reader/admissions/a1/levels/explorer';
const lessons = ['1', '2', '3', '4'].map((key) => ({ key, name: `Lesson ${key}` }));
/**
 * The same object serves as the copy inside a lesson and as the activity's own document, so both
 * agree on type and skill.
 */
const activity = (key: string) => ({
  key,
  activityTypeKey: 'multiple_choice',
  skillKey: 'reading',
  questions: [{ key: 'q1' }],
});

const profile = {
  key: 'reader',
  currentAdmissionKey: 'a1',
  currentLevelKey: 'explorer',
  currentProgramRef: documentRef('resource_programs', 'path'),
  currentLevelRef: documentRef(level),
  currentLessonRef: documentRef(level, 'lessons', '1'),
};

// Lesson 1 gets activities a1 and b1, lesson 2 gets a2 and b2, and so on. Each key occurs in one
// lesson only, so an activity that is opened without a lesson still leads to exactly one.
beforeAll(() =>
  put({
    'students/reader': profile,
    [level]: { key: 'explorer', lessonRef: lessons },
    ...Object.fromEntries(
      lessons.map(({ key }) => [
        `${level}/lessons/${key}`,
        {
          key,
          activityKey: [`a${key}`, `b${key}`],
          activityRef: [activity(`a${key}`), activity(`b${key}`)],
          moduleRef: [{ key: `m${key}`, defaultActivityKey: `a${key}`, activityTypeKey: 'multiple_choice' }],
        },
      ]),
    ),
    ...Object.fromEntries(
      lessons.flatMap(({ key }) => ['a', 'b'].map((x) => [`resource_activities/${x}${key}`, activity(`${x}${key}`)])),
    ),
  }),
);

test('a level is as far as its lessons are on average', async () => {
  // Lessons 3 and 4 have no record and count as zero: (100 + 50 + 0 + 0) / 4 = 37.5 completed and
  // (80 + 40) / 4 = 30 correct.
  await put({
    [progress]: {
      lessonDetailRef: [
        { key: '1', totalCompleted: 100, totalCorrect: 80, skills: [{ key: 'reading' }] },
        { key: '2', totalCompleted: 50, totalCorrect: 40 },
      ],
    },
  });
  const student = openApp(profile);
  await fetchRecent(student);
  // `fetchRecent` ends by starting the watcher of the level, so the averages may arrive after its
  // promise has settled.
  await until(() => student.level.totalCompleted === 37.5);
  expect(student.level.totalCorrect).toBe(30);
  // Lesson 2 has a record without skills and the last two have no record; both cases give an empty
  // list, not undefined.
  expect(student.lessons.map(({ totalCompleted, skills }) => [totalCompleted, skills?.length])).toEqual([
    [100, 1],
    [50, 0],
    [0, 0],
    [0, 0],
  ]);
  // With an empty list of lessons the average is 0. Dividing by the number of lessons would give
  // NaN.
  fetchLevelGrading(student, [], 'a1', 'explorer');
  await until(() => student.level.totalCompleted === 0);
});

test('each answer is kept under its lesson, and found again after another lesson', async () => {
  const student = openApp(profile);
  const result = (key: string, score: number) => ({ key, totalCorrect: score }) as ActivityResult;
  const items = jest.fn();

  // The first exercise can be opened before a lesson is chosen.
  await student.fetchSelectedActivity('a1', items);
  expect(items).toHaveBeenCalledWith([{ key: 'q1' }]);
  await student.submitGrade(result('a1', 60));
  // The lesson as the level lists it, without the keys of its activities. The store has to get
  // those from the lesson's own document.
  const lessonOf = (key: string) => ({ ...lessons[Number(key) - 1]!, activityKey: undefined });
  student.fetchSelectLesson(lessonOf('2'), createNavigation());
  await student.fetchSelectedActivity('a2', items);
  await student.submitGrade(result('a2', 100));
  expect(await student.fetchStudentActivity()).toMatchObject({ totalCorrect: 100 });
  student.fetchSelectLesson(lessonOf('1'), createNavigation());
  await student.fetchSelectedActivity('a1', items);
  expect(await student.fetchStudentActivity()).toMatchObject({ totalCorrect: 60 });
  // Read by its full path, because finding the score again would not prove that the answer lies
  // below lesson 2.
  expect(await read(`${progress}/lessons/2/activity_types/multiple_choice/activities/a2`)).toMatchObject({ key: 'a2' });

  // The profile and the full lesson are updated in the background. `nextActivity` needs the two
  // activity keys, so the test goes on only once they are there.
  await until(async () => (await read('students/reader'))?.currentLessonKey === '1');
  await until(() => student.selectLesson?.activityKey?.length === 2);
  const navigation = createNavigation();
  student.nextActivity(navigation);
  // From a1 the next activity is b1, and the opened route carries its type and its skill.
  expect([student.selectedActivityKey, student.endLesson, navigation.opened]).toEqual([
    'b1',
    false,
    ['multiple_choice_reading'],
  ]);
  // b1 is the last activity of lesson 1, so the lesson ends and the count of opened pages stays at
  // 1.
  await student.fetchSelectedActivity('b1', items);
  student.nextActivity(navigation);
  expect([student.endLesson, navigation.opened.length]).toEqual([true, 1]);
});

test('an answer that follows while the last one is being written is kept too', async () => {
  const student = openApp(profile);
  await student.fetchSelectedActivity('b3', () => {});
  const submit = (totalCorrect: number) => student.submitGrade({ key: 'b3', totalCorrect } as ActivityResult);
  // The second call starts before the first has settled. The later score, 100, must be the one
  // that remains.
  await Promise.all([submit(50), submit(100)]);
  expect(await student.fetchStudentActivity()).toMatchObject({ totalCorrect: 100 });
});

test('sounds that are still on their way hold nobody up in the next exercise', async () => {
  const words = [{ key: 'w1', soundDownloadURL: 'https://school.example/w1.mp3' }];
  await put({ 'resource_activities/heard': { ...activity('heard'), activityTypeKey: 'dictation', words } });
  // This download never settles, so the first exercise stays busy for as long as the test runs.
  jest.spyOn(files, 'download').mockReturnValueOnce(new Promise(() => {}));
  const student = openApp(profile);
  await student.fetchSelectedActivity('heard', () => {});
  expect(student.processFetchBlob).toBe(true);
  // a1 has no sounds of its own. A flag that is still true here could only come from the exercise
  // before it.
  await student.fetchSelectedActivity('a1', () => {});
  expect(student.processFetchBlob).toBe(false);
});

test('earlier answers that can not be read yet are waited for, or the next one would replace them', async () => {
  const student = openApp(profile);
  await student.fetchSelectedActivity('a4', () => {});
  // No lesson was chosen, so the store looks up the one that contains a4. Its key is part of the
  // path written below.
  await until(() => student.selectLesson?.activityKey !== undefined);
  const lesson = student.selectedLesson?.key;
  // Written from a second device of the same school, as if the student had answered elsewhere.
  await put(
    { [`${progress}/lessons/${lesson}/activity_types/multiple_choice/activities/a4`]: { key: 'a4', totalCorrect: 90 } },
    createDevice(school),
  );
  // The read starts while the line is down and is awaited only after it is back. Answering null in
  // between would look like an activity without earlier answers.
  await cloud.setLine(false);
  const found = student.fetchStudentActivity();
  await cloud.setLine(true);
  expect(await found).toMatchObject({ totalCorrect: 90 });
});

test('what can not be stored is told', async () => {
  const student = openApp(profile);
  // No activity was opened in this store, so there is no place where the result belongs.
  await student.submitGrade({ key: 'x' } as ActivityResult);
  expect(shownAlerts.at(-1)).toEqual({ title: 'Warning', text: 'Invalid activity!' });
  expect(student.process).toBe(false);
});

test('modules know what was done of them', async () => {
  const student = openApp(profile);
  // The record names activity a1, not module m1. They meet through the module's
  // `defaultActivityKey`, and dates that the record lacks become null.
  await put({
    [`${progress}/lessons/1`]: { activityDetailRef: [{ key: 'a1', totalCompleted: 50, totalCorrect: 20 }] },
  });
  await student.fetchLessonsGrading({ key: '1' });
  expect(student.lessonModules).toMatchObject([{ key: 'm1', totalCompleted: 50, startDate: null }]);
  // After the deletion the watcher reports a document without fields. The module stays in the list
  // and its numbers turn to null.
  await cloud.write({ delete: documentRef(progress, 'lessons', '1') });
  await until(() => student.lessonModules[0]?.totalCompleted === null);
  // A lesson without a document has no modules, so the list that was emptied at the start stays
  // empty and nothing is watched.
  await student.fetchLessonsGrading({ key: 'none' });
  expect(student.lessonModules).toEqual([]);
});

test('a dialogue is revealed line by line', () => {
  const student = openApp(profile);
  student.conversation = [{ key: 'a' }, { key: 'b' }, { key: 'c' }];
  student.nextConversation(0);
  expect(student.activityCompleted).toBe(false);
  student.nextConversation(1);
  student.nextConversation(2);
  // The opening line is not part of this list, and the exercise counts as completed once the last
  // index was passed.
  expect(student.studentConversation).toEqual([{ key: 'b' }, { key: 'c' }]);
  expect(student.activityCompleted).toBe(true);
});
