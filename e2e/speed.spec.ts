import type { Page } from '@playwright/test';
import { SLOW, writeExam } from '../scripts/bench/slowLine';
import { MATHS, openClass, openClasswork } from './classroom';
import { button, expect, expectTab, openRoute, rememberAccount, test, time } from './school';

/** The number of rows that a list has drawn. */
const drawnRows = (page: Page, text: RegExp) => page.getByText(text).count();

test('a list of 5,000 draws as many rows as one of 50, however high the window', async ({ page }) => {
  await page.goto('/');
  await expectTab(page, 'Home');
  await openRoute(page, 'GALLERY');
  await button(page, 'Lists').click();
  await button(page, '5000 rows').click();
  for (const height of [640, 784, 808, 832, 856, 1024]) {
    await page.setViewportSize({ width: 390, height });
    await page.waitForTimeout(700);
    expect(await drawnRows(page, /^Student \d+$/), `in a window of ${height}`).toBeLessThanOrEqual(50);
  }
});

test('below a long post, only the first of many comments are drawn', async ({ page, context, school }) => {
  const posts = 'academic_year/school_year_12/schedules/class_math_8a/discussion';
  const [post = { fields: {} }] = await school.collection(posts);
  const comment = (at: number) => ({ key: `${at}`, page_key: at, comment: `Answer ${at}`, created_by: {} });
  const discussion = `The story. ${'It goes on and on. '.repeat(2000)}`;
  await school.put({
    [`${posts}/story`]: { ...post.fields, key: 'story', page_key: 30000101000000, discussion },
    ...Object.fromEntries(Array.from({ length: 300 }, (_, at) => [`${posts}/story/comments/${at}`, comment(at)])),
  });
  await rememberAccount(context, school, 'student_1001');
  await openClass(page, MATHS);
  await page.getByRole('tab', { name: 'Discussion' }).click();
  await page.getByText(/^The story/).click();
  await expect(page.getByText('Answer 0')).toBeAttached();
  // The list only finds out how high its rows are while it draws them.
  await expect(async () => {
    const before = await drawnRows(page, /^Answer \d+$/);
    await page.waitForTimeout(3000);
    expect(await drawnRows(page, /^Answer \d+$/)).toBe(before);
  }).toPass();
  expect(await drawnRows(page, /^Answer \d+$/)).toBeLessThanOrEqual(50);
});

test('the code of a class is fetched before the pictures of the first tab and before animations', async ({
  page,
  context,
  school,
}) => {
  const fetched: string[] = [];
  page.on('request', (request) => void fetched.push(request.url()));
  const placeOf = (part: string) => fetched.findIndex((address) => address.includes(part));
  await rememberAccount(context, school, 'student_1001');
  await page.goto('/');
  await expect.poll(() => placeOf('.wasm')).toBeGreaterThan(0);
  for (const part of ['/StudentClassroom', '/ClassTabScreen']) {
    expect(placeOf(part)).toBeGreaterThan(0);
    expect(placeOf(part)).toBeLessThan(Math.min(placeOf('/files/o/'), placeOf('.wasm')));
  }
});

test('after a restart in an exam its questions come first, and the pictures of the first tab when that is open again', async ({
  page,
  context,
  school,
  home,
}) => {
  const pictures: string[] = [];
  page.on('request', (request) => request.url().includes('/files/o/') && pictures.push(request.url()));
  const exam = await writeExam(home);
  const profile = await school.document('students/student_1001');
  await school.put({ 'students/student_1001': { ...profile, classwork: { ...exam, startDate: time(Date.now()) } } });
  await rememberAccount(context, school, 'student_1001');
  await school.faults({ readDelayMs: 300 });
  await page.goto('/');
  await expect(page.getByText('Question 1 of the exam')).toBeVisible();
  await page.waitForTimeout(1000);
  expect(pictures).toEqual([]);
  await school.put({ 'students/student_1001': profile });
  await button(page, 'Done').click();
  await expect.poll(() => pictures.length).toBeGreaterThan(0);
});

test('after a restart in an exam on a slow line, its first formula comes before letters and the code of other pages', async ({
  page,
  context,
  school,
  home,
}) => {
  const exam = await writeExam(home);
  const first = 'school_works/long_exam_student_1001/schoolwork_exams/question_0';
  const withFormula = { question: '\\frac{km}{h}', mathType: { key: 2, text: 'MathType' } };
  const profile = await school.document('students/student_1001');
  await school.put({
    [first]: { ...(await school.document(first)), ...withFormula },
    'students/student_1001': { ...profile, classwork: { ...exam, startDate: time(Date.now()) } },
  });
  await rememberAccount(context, school, 'student_1001');
  const session = await context.newCDPSession(page);
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', SLOW);
  const came: string[] = [];
  page.on('requestfinished', (request) => void came.push(request.url().replace(/.*\//, '')));
  await page.goto('/', { waitUntil: 'commit' });
  await expect(page.getByRole('img', { name: 'km over h' }).locator('svg').first()).toBeVisible({ timeout: 60_000 });
  const before = came.slice(
    0,
    came.findIndex((file) => file.startsWith('typesetter')),
  );
  // The icons of the first page are the only letters among them.
  expect(before.filter((file) => /^(?!Feather).*\.woff2$|Classroom|Tab|Screen/.test(file))).toEqual([
    expect.stringContaining('ExamHomeworkScreen'),
  ]);
});

test('what draws formulas is fetched before an exam that has some is started', async ({ page, context, school }) => {
  const typesetter = page.waitForRequest(/\/typesetter-/);
  await rememberAccount(context, school, 'student_1001');
  await openClasswork(page, MATHS, /Chapter test/);
  await typesetter;
  await expect(page.getByText('20 Points')).toBeVisible();
});

test('a list whose first page does not fill a tall window goes on by itself', async ({ page, context, school }) => {
  await page.setViewportSize({ width: 390, height: 4000 });
  await rememberAccount(context, school, 'student_1001');
  await openClass(page, MATHS);
  // The class shows five lessons at a time.
  await expect.poll(() => page.getByText('Attachments:').count()).toBeGreaterThan(5);
});

test('the start screen shows before the code of the app has come, and offers another try when it does not', async ({
  page,
}) => {
  let lose = () => {};
  const lost = new Promise<void>((resolve) => (lose = resolve));
  await page.route(/\/entry-/, (route) => lost.then(() => route.abort()));
  await page.goto('/', { waitUntil: 'commit' });
  await expect(page.getByText('LOADING')).toBeVisible();
  lose();
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();
  await page.unroute(/\/entry-/);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expectTab(page, 'Home');
});
