import type { Page } from '@playwright/test';
import { MATHS, openClass } from './classroom';
import { button, expect, expectTab, openRoute, rememberAccount, test } from './school';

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
  await page.waitForTimeout(3000);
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
  await expect.poll(() => placeOf('.wasm'), { timeout: 30_000 }).toBeGreaterThan(0);
  for (const part of ['/StudentClassroom', '/ClassTabScreen']) {
    expect(placeOf(part)).toBeGreaterThan(0);
    expect(placeOf(part)).toBeLessThan(Math.min(placeOf('/files/o/'), placeOf('.wasm')));
  }
});

test('the start screen shows before the code of the app has come, and offers another try when it does not', async ({
  page,
}) => {
  let lose = () => {};
  const lost = new Promise<void>((resolve) => (lose = resolve));
  await page.route(/\/entry-/, (route) => lost.then(() => route.abort()), { times: 1 });
  await page.goto('/', { waitUntil: 'commit' });
  await expect(page.getByText('LOADING')).toBeVisible();
  lose();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expectTab(page, 'Home');
});
