/*
 * Drives `ExerciseVisit` against a cloud in memory, from opening an exercise through answering it
 * to the record that the school keeps. The tests share one database, filled with a level, its
 * lesson and two exercises, and keep apart by using different student names. `check` does not wait
 * for its write, so tests poll with `until` before they read what is stored. The expected
 * percentages follow from the number of items, which is four unless a test takes some away.
 */
import { shownAlerts } from '@/platform/alerts/memory';
import { cloud, documentRef, school } from '@/platform/cloud/memory';
import type { ActivityItem, ActivityResult, StudiedModule } from '@/foundation/records';
import { createNavigation, openApp, put, read, until } from '../testKit';
import { ExerciseVisit, type MakePages } from './ExerciseVisit';

const level = 'resource_programs/path/levels/explorer';
/**
 * Four items by default, so one item answered rightly at the first try is worth 25 percent of the
 * exercise.
 */
const activity = (key: string, items = ['q1', 'q2', 'q3', 'q4']) => ({
  key,
  activityTypeKey: 'multiple_choice',
  activityTypeName: 'Multiple choice questions',
  skillKey: 'grammar',
  skillName: '',
  questions: items.map((item) => ({ key: item })),
});
const profile = {
  currentAdmissionKey: 'a1',
  currentLevelKey: 'explorer',
  currentProgramRef: documentRef('resource_programs', 'path'),
  currentLevelRef: documentRef(level),
  currentLessonRef: documentRef(level, 'lessons', 'one'),
};
/**
 * The order of the keys decides what follows: "second" comes after "first" and ends the lesson.
 */
const lesson = { key: 'one', activityKey: ['first', 'second'], activityRef: [activity('first'), activity('second')] };
/**
 * Results lie below the lesson they count for, so `under` tells apart the same exercise done in
 * two lessons.
 */
const resultOf = (student: string, key: string, under = 'one') =>
  `students/${student}/admissions/a1/levels/explorer/lessons/${under}/activity_types/multiple_choice/activities/${key}`;

beforeAll(() =>
  put({
    [level]: { key: 'explorer', lessonRef: [lesson] },
    [`${level}/lessons/one`]: lesson,
    'resource_activities/first': activity('first'),
    'resource_activities/second': activity('second'),
  }),
);
// The line and the faults belong to the shared cloud. Left as they are, they would make the writes
// of the following tests wait or fail.
afterEach(async () => {
  await cloud.setLine(true);
  school.faults = { ...school.faults, failWrites: 0 };
});

/**
 * Makes one page of each item, so page numbers in these tests are item indexes: page 0 is q1 and
 * page 3 is q4.
 */
const asStored: MakePages<ActivityItem> = (items) => items;

/**
 * Each call makes a new app and a new visit. Calling it twice with one name therefore acts as a
 * later visit, or as a second device, of the same student.
 */
async function openExercise(name: string, selectedActivityKey = 'first') {
  const student = openApp({ ...profile, key: name });
  await put({ [`students/${name}`]: { ...profile, key: name } });
  Object.assign(student, { selectLesson: lesson, selectedActivityKey });
  const visit = new ExerciseVisit<ActivityItem, string>(student, asStored);
  await visit.open();
  const stored = async (key = 'first') => (await read(resultOf(name, key))) as unknown as ActivityResult;
  /** Waits until the school has this many answers. */
  const arrived = (answers: number) => until(async () => (await stored())?.subActivityKey?.length === answers);
  return { student, visit, stored, arrived };
}

// A wrong try lowers what the item can still earn from 100 to 60 once a right one follows. After
// false alone the score is 0 with 100 remaining; after false and true both are 60. The last row
// shows that a wrong try costs the same after a right one.
test.each([
  { tries: [true], last: [100, 100, true] },
  { tries: [false], last: [100, 0, false] },
  { tries: [false, true], last: [60, 60, true] },
  { tries: [false, true, true], last: [60, 60, true] },
  { tries: [true, true], last: [100, 100, true] },
  { tries: [true, false, true], last: [60, 60, true] },
])('after $tries an item has earned $last', async ({ tries, last }) => {
  const { visit } = await openExercise('scores');
  // The rows share one student, so answers stored by an earlier row could be loaded here and
  // change the scores.
  visit.results = [];
  for (const isRight of tries) visit.check(isRight, { answer: 'a' });
  expect(visit.results).toHaveLength(1);
  const { remainingScore, score, correct } = visit.results[0]!;
  expect([remainingScore, score, correct]).toEqual(last);
});

test('every answer is stored with all others, and the next visit goes on behind them', async () => {
  const { visit, stored, arrived } = await openExercise('dara');
  const navigation = createNavigation();
  visit.check(true, { answer: 'is' });
  expect([visit.isCorrect, visit.isNext]).toEqual([true, true]);
  visit.next(navigation);
  expect([visit.page, visit.isCorrect, visit.isNext]).toEqual([1, null, false]);
  visit.check(false, { answer: 'am' });
  await arrived(2);
  // Two of four items are answered, which gives 50 percent completed. Their scores are 100 and 0,
  // and 100 / 4 gives 25 percent correct.
  expect(await stored()).toMatchObject({
    skillName: 'grammar',
    studentKey: 'dara',
    totalCompleted: 50,
    totalCorrect: 25,
    subActivityKey: ['q1', 'q2'],
  });
  expect((await openExercise('dara')).visit).toMatchObject({ page: 1, completed: false });
});

test('an answer to an item that was taken away stays stored, and counts no more', async () => {
  const { visit, arrived } = await openExercise('vanna');
  for (const page of [0, 1, 2, 3]) {
    visit.show(page);
    visit.check(true, { answer: page });
  }
  await arrived(4);
  // With q3 and q4 gone, the two items left make up the whole: 200 points over 2 items is 100
  // percent, although four answers stay in the record.
  await put({ 'resource_activities/first': activity('first', ['q1', 'q2']) });
  const later = await openExercise('vanna');
  expect(later.visit.page).toBe(0);
  later.visit.check(true, { answer: 'again' });
  await until(async () => (await later.stored()).totalCompleted === 100);
  expect(await later.stored()).toMatchObject({ totalCorrect: 100, subActivityRef: { length: 4 } });
  // Later tests expect four items in this shared exercise.
  await put({ 'resource_activities/first': activity('first') });
});

test('an exercise below another one keeps its own answers, and opens anew when it shows again', async () => {
  const { student, visit, stored, arrived } = await openExercise('bopha');
  const navigation = createNavigation();
  // Only from the last page does `next` lead to the following exercise. Its route is made of the
  // activity type and the skill.
  visit.show(3);
  visit.next(navigation);
  expect(navigation.opened).toEqual(['multiple_choice_grammar']);
  // Opening a second visit for the same student is what makes the first one count as left. From
  // then on its `check` stores nothing and its `next` opens nothing, until it is opened again.
  const second = new ExerciseVisit<ActivityItem, string>(student, asStored);
  await second.open();
  visit.check(true, { answer: 'late' });
  visit.next(navigation);
  expect([visit.isLeft, navigation.opened.length]).toEqual([true, 1]);

  await visit.open();
  visit.check(true, { answer: 'in time' });
  await arrived(1);
  expect((await stored()).subActivityRef).toMatchObject([{ answer: 'in time' }]);
  expect(await stored('second')).toBeNull();
});

test('answers that were given on two devices are all kept', async () => {
  const phone = await openExercise('sreyneang');
  // Both devices open before anything is answered, so the tablet does not know the phone's
  // answers. Three stored answers show that a write is merged with the school's record and does
  // not replace it.
  const tablet = await openExercise('sreyneang');
  phone.visit.check(true, { answer: 'is' });
  phone.visit.show(1);
  phone.visit.check(false, { answer: 'am' });
  await phone.arrived(2);
  tablet.visit.show(2);
  tablet.visit.check(true, { answer: 'are' });
  await tablet.arrived(3);
  expect(await tablet.stored()).toMatchObject({
    totalCompleted: 75,
    totalCorrect: 50,
    subActivityKey: ['q1', 'q2', 'q3'],
  });
  // The phone is still on q2, which it got wrong before. A right try now earns 60, so the total is
  // (100 + 100 + 60) / 4 = 65. The item answered last moves to the end of the keys.
  phone.visit.check(true, { answer: 'is' });
  await until(async () => (await phone.stored()).totalCorrect === 65);
  expect((await phone.stored()).subActivityKey).toEqual(['q1', 'q3', 'q2']);
});

test('the last exercise of a lesson ends it, and only there', async () => {
  const { visit } = await openExercise('mony', 'second');
  const navigation = createNavigation();
  visit.show(3);
  visit.next(navigation);
  // At the end of the lesson the flag is raised instead of a route being opened.
  expect([visit.endLesson, navigation.opened]).toEqual([true, []]);
});

test('answers that were given without a line go out together, without a word', async () => {
  const { visit, stored, arrived } = await openExercise('rithy');
  // The list of alerts is shared by the tests, so only its growth tells whether this one showed
  // something.
  const alerts = shownAlerts.length;
  await cloud.setLine(false);
  for (const page of [0, 1, 2]) {
    visit.show(page);
    visit.check(true, { answer: page });
  }
  // Three answers make one entry, since each result holds the earlier answers too. Its 75 percent
  // stands for three of four items.
  await until(() => visit.unsent.length === 1 && visit.unsent[0]?.state === 'waiting');
  // The answers that are not sent yet are still there in a later visit.
  expect(visit.unsent[0]?.what.result.totalCompleted).toBe(75);
  await cloud.setLine(true);
  await arrived(3);
  expect([(await stored()).totalCorrect, shownAlerts.length]).toEqual([75, alerts]);
});

test('a refused answer is told, can be saved again, and goes along with the next', async () => {
  const { visit, arrived } = await openExercise('kanika');
  // Opening also writes the current lesson to the student's record. That write has to be through
  // first, or it would use up the single failure meant for the answer.
  await until(async () => (await read('students/kanika'))?.currentLessonKey === 'one');
  school.faults = { ...school.faults, failWrites: 1 };
  visit.check(true, { answer: 'is' });
  await until(() => visit.unsent[0]?.state === 'refused');
  expect(shownAlerts.at(-1)?.title).toBe('Access Denied');
  // Sends the refused result again without a new answer. The empty list afterwards shows that
  // nothing is kept back once it has arrived.
  await visit.save();
  await arrived(1);
  expect(visit.unsent).toEqual([]);
});

test('an opening that ends after another lesson was chosen changes nothing', async () => {
  const { student } = await openExercise('sokha');
  // The key names a skill and not a lesson of the level, so opening has to look up the lesson
  // first. The choice changes while that is under way.
  student.selectLesson = { key: 'grammar' };
  const visit = new ExerciseVisit<ActivityItem, string>(student, asStored);
  const opening = visit.open();
  const other = { key: 'two', activityKey: ['x'] };
  student.selectLesson = other;
  await opening;
  expect([student.selectLesson, visit.activity]).toEqual([other, null]);
});

test('a lesson that has no record in the programme keeps its answers all the same', async () => {
  const student = openApp({ ...profile, currentProgramRef: documentRef('resource_programs', 'other'), key: 'chan' });
  await put({ 'students/chan': { key: 'chan' } });
  Object.assign(student, { selectLesson: lesson, selectedActivityKey: 'first' });
  const visit = new ExerciseVisit<ActivityItem, string>(student, asStored);
  await visit.open();
  // Opening makes this lesson the current one, and the answer is given only after that has
  // settled. The change must not count as leaving the exercise.
  await until(() => student.account.currentLessonKey === 'one' && !student.loadingLesson);
  visit.check(true, { answer: 'is' });
  await until(async () => !!(await read(resultOf('chan', 'first'))));
  expect(visit.isLeft).toBe(false);
});

describe('from the list of a skill', () => {
  const voyager = 'resource_programs/path/levels/voyager';
  const answersOf = (student: string, under: string) =>
    resultOf(student, 'first', under).replace('explorer', 'voyager');
  // The order in the level's list matters: "two" stands before "one", and both have the exercise
  // "first", while "zero" lacks it.
  beforeAll(() =>
    put({
      [voyager]: { key: 'voyager', lessonRef: [{ key: 'zero' }, { key: 'two' }, { key: 'one' }] },
      [`${voyager}/lessons/zero`]: { key: 'zero', name: 'At home', activityKey: ['other'] },
      [`${voyager}/lessons/one`]: { key: 'one', name: 'At school', activityKey: ['first'] },
      [`${voyager}/lessons/two`]: { key: 'two', name: 'On the river', activityKey: ['second', 'first'] },
    }),
  );

  async function openFromSkill(name: string, skillModules: readonly StudiedModule[] = []) {
    // The current lesson still comes from the shared profile and is "one", so a result under "two"
    // can't come from the student's place in the course.
    const level = { currentLevelKey: 'voyager', currentLevelRef: documentRef(voyager) };
    const student = openApp({ ...profile, ...level, key: name });
    const selectLesson = { key: 'grammar', name: 'Grammar' };
    Object.assign(student, { selectLesson, selectedActivityKey: 'first', skillModules });
    const visit = new ExerciseVisit<ActivityItem, string>(student, asStored);
    await visit.open();
    return visit;
  }

  test('answers lie under the first lesson with the exercise, whatever lesson the student is in', async () => {
    const visit = await openFromSkill('phalla');
    expect(visit.lesson?.name).toBe('On the river');
    visit.check(true, { answer: 'is' });
    await until(async () => !!(await read(answersOf('phalla', 'two'))));
    const { resourceLessonRef } = (await read(answersOf('phalla', 'two')))!;
    expect(resourceLessonRef).toEqual(documentRef(voyager, 'lessons', 'two'));
  });

  test('earlier answers under a lesson without the exercise are taken along', async () => {
    // The index 1 is that of q2. Months count from 0 in `Date`, so these days lie in February.
    const former = (item: string, day: number) => {
      const answer = { key: item, index: 1, score: 100, remainingScore: 100, correct: true };
      return { key: 'first', endDate: new Date(2026, 1, day), subActivityRef: [answer], subActivityKey: [item] };
    };
    // Those under "one" were given in that lesson, which has the exercise as well.
    await put({ [answersOf('samnang', 'zero')]: former('q2', 1), [answersOf('samnang', 'one')]: former('q3', 2) });
    const visit = await openFromSkill('samnang');
    expect(visit.page).toBe(1);
    visit.show(3);
    visit.check(true, { answer: 'is' });
    await until(async () => !!(await read(answersOf('samnang', 'two'))));
    // The q2 answer came along from "zero", and q4 was given on page 3. The q3 answer stays out
    // because "one" has the exercise itself.
    expect(await read(answersOf('samnang', 'two'))).toMatchObject({ subActivityKey: ['q2', 'q4'] });
  });

  test('a new exercise is not searched for under other lessons', async () => {
    const module = { key: 'm', defaultActivityKey: 'first', startDate: null, endDate: null };
    // The school counts reads over all tests, so the difference is what one opening costs.
    const reads = async (figure: number | null) => {
      const before = school.usage.read;
      await openFromSkill('vuthy', [{ ...module, totalCompleted: figure, totalCorrect: figure }]);
      return school.usage.read - before;
    };
    // Without figures for the skill there can be no earlier answers, and the search is spared.
    // With 50 percent done it has to be made, which costs more reads.
    expect(await reads(null)).toBeLessThan(await reads(50));
  });
});

test('without a current lesson, the first one of the level takes the results of a skill', async () => {
  const student = openApp({ ...profile, currentLessonRef: undefined, key: 'new' });
  Object.assign(student, { selectLesson: { key: 'grammar' }, selectedActivityKey: 'first' });
  const visit = new ExerciseVisit<ActivityItem, string>(student, asStored);
  await visit.open();
  visit.check(true, { answer: 'is' });
  await until(async () => !!(await read(resultOf('new', 'first'))));
  // The result goes under lesson "one", yet the student's choice stays the skill, so the list they
  // came from is still the one selected.
  expect(student.selectLesson?.key).toBe('grammar');
});
