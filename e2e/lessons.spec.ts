/*
 * Opens one mathematics lesson as a student and checks what the school stores as it is viewed,
 * commented on and practised. The tests act in the page and then read the collections beneath the
 * class, so they cover what is shown as well as what is written. Opening a lesson itself adds an
 * entry to its audit trail. Tests that count entries, or make writes fail, therefore start from
 * the count taken before the lesson is opened.
 */
import { glance, openLesson } from './classroom';
import { button, expect, rememberAccount, type School, test } from './school';

const CLASS = 'academic_year/school_year_12/schedules/class_math_8a';
const FIVE_QUESTIONS = 'assigned_lesson_math_8a_04';

test.beforeEach(({ context, school }) => rememberAccount(context, school, 'student_1001'));

test('a drawing that belongs to a lesson opens as a picture', async ({ page }) => {
  await openLesson(page, /^Find the missing side/);
  // The wait begins before the click and is not awaited here. If it began afterwards, the new
  // window could open unnoticed.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'View' }).click();
  const width = (await opened).locator('img').evaluate(async (picture: HTMLImageElement) => {
    // Decoding fails if the file is no picture, and the width is known once it has succeeded.
    await picture.decode();
    return picture.naturalWidth;
  });
  expect(await width).toBeGreaterThan(0);
});

/**
 * Counts the entries in the audit trail of the lesson. Callers compare with an earlier count, so
 * entries that are there already do no harm.
 */
const visits = async (school: School) =>
  (await school.collection(`${CLASS}/materials/${FIVE_QUESTIONS}/audit_trail`)).length;

test('a comment stays in the box until it is stored', async ({ page, school }) => {
  const before = await visits(school);
  await openLesson(page, /^Find the missing side/);
  // The visit is recorded now. Otherwise that write could fail in place of the comment.
  await expect.poll(() => visits(school)).toBe(before + 1);
  const box = page.getByPlaceholder('Write a comment...');
  await box.fill('Is the third one a trick?');
  // Several, since the app may record at the same moment that the lesson was read.
  await school.faults({ failWrites: 9 });
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Your comment failed to posts')).toBeVisible();
  await school.faults({ failWrites: 0 });
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(box).toHaveValue('Is the third one a trick?');
  // Two quick clicks must store a single comment; the empty rest of the collection shows it below.
  await page.getByRole('button', { name: 'Send' }).dblclick();
  await expect(page.getByText('Is the third one a trick?')).toBeInViewport();
  await expect(box).toHaveValue('');
  const [comment, ...others] = await school.collection(`${CLASS}/materials/${FIVE_QUESTIONS}/comments`);
  expect(others).toEqual([]);
  expect(comment?.fields).toMatchObject({ created_by: 'student_1001', studentData: { key: 'student_1001' } });
});

test('each answer counts at once, and the score shows in the lesson', async ({ page, school }) => {
  await openLesson(page, /^Find the missing side/);
  await page.getByRole('button', { name: 'Exercise' }).click();
  await page.getByRole('radio', { name: /^The base/ }).click();
  await page.getByRole('radio', { name: /^The hypotenuse/ }).click();
  await page.getByRole('button', { name: 'Next' }).dblclick();
  // The bar gives the place of the question in percent: the second of five is 2 / 5 = 40. The
  // double click has moved one step, since two would give 60.
  await expect(page.getByRole('progressbar', { name: 'Question' })).toHaveAttribute('aria-valuenow', '40');
  await page.mouse.move(60, 500);
  await page.mouse.down();
  // Eight steps make a drag with moves in between. It goes 270 to the right and just 10 down,
  // which leads back to the first question, 1 / 5 = 20.
  await page.mouse.move(330, 510, { steps: 8 });
  await page.mouse.up();
  await expect(page.getByRole('progressbar', { name: 'Question' })).toHaveAttribute('aria-valuenow', '20');
  await expect(page.getByRole('button', { name: 'Skip' })).toBeVisible();

  await button(page, 'Question').click();
  await page.getByRole('button', { name: /^In a right triangle.*100%/ }).click();
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByText('2', { exact: true }).filter({ visible: true })).toHaveCount(1);

  const key = `student_1001_${FIVE_QUESTIONS}`;
  const result = await school.document(`${CLASS}/lesson_exercises/${key}`);
  expect(result).toMatchObject({ totalCorrect: 2, totalCompleted: 20 });
  // The result is stored under the class and under the student, with the same key. Both have to
  // change together, or they would tell different scores.
  const own = await school.document(`students/student_1001/student_work/class_math_8a/lesson_exercises/${key}`);
  expect(own).toEqual(result);
});

test('the school hears of a lesson that was read, not of one that was left at once', async ({ page, school }) => {
  const before = await visits(school);
  // Comes before the lesson is opened, as timers that a page has started already would not be
  // under this clock.
  await page.clock.install();
  await openLesson(page, /^Find the missing side/);
  await expect.poll(() => visits(school)).toBe(before + 1);
  await page.getByText('Cancel').click();
  const lesson = page.getByRole('button', { name: /^Find the missing side/ });
  await glance(page, lesson, page.getByText('Cancel'));
  // A missing entry can only be told after a wait, in case it is written late.
  await page.waitForTimeout(1500);
  expect(await visits(school)).toBe(before + 1);
  await lesson.click();
  // The first and the third opening count and the glance between them does not, which makes two
  // more than before.
  await expect.poll(() => visits(school)).toBe(before + 2);
});
