import type { BrowserContext, Page } from '@playwright/test';
import { MATHS, openClasswork, startHomework } from './classroom';
import {
  anotherDevice,
  button,
  expect,
  expectTab,
  lineOf,
  openRoute,
  rememberAccount,
  type School,
  tab,
  test,
} from './school';

const STUDENT = 'student_1001';
const TEST = 'assigned_work_math_8a_01';
/** The kind of the test, which is also the name of the button that starts it. */
const EXAM = 'ប្រឡងដោយមានរយៈពេល';
const HOMEWORK = 'assigned_work_math_8a_02';

const marker = async (school: School) => (await school.document(`students/${STUDENT}`)).classwork;

/** The student's stored answers, by the names of the options. */
async function answersTo(work: string, school: School) {
  const copy = await school.collection(`school_works/${work}_${STUDENT}/schoolwork_exams`);
  const picks = copy.map(({ fields }) => fields.studentAnswer as readonly { name: string }[] | undefined);
  return picks.flatMap((picked) => picked?.map(({ name }) => name) ?? []).sort();
}

const pick = (page: Page, option: string) => page.getByRole('radio').filter({ hasText: option }).click();
const picked = (page: Page) => page.getByRole('radio', { checked: true }).allInnerTexts();
const order = (page: Page) => page.getByRole('radio').allInnerTexts();

test('an exam starts once, outlives a reload, and goes on and ends on another device', async ({
  browser,
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, STUDENT);
  await openClasswork(page, MATHS, /Chapter test/);
  await expect(page.getByText('20 Points')).toBeVisible();
  await button(page, EXAM).click();
  await button(page, 'No').click();
  expect(await marker(school)).toBeNull();
  await button(page, EXAM).click();
  await button(page, 'Start').dblclick();
  await expect(page.getByText('1/4 Section')).toBeVisible();
  expect(await school.collection(`school_works/${TEST}_${STUDENT}/schoolwork_exams`)).toHaveLength(15);
  expect(await marker(school)).toMatchObject({ duration: 1800 });

  await school.faults({ failWrites: 9 });
  await pick(page, 'About 2.6 m');
  await expect(page.getByRole('alert')).toContainText('not saved yet');
  await school.faults({ failWrites: 0 });
  await pick(page, 'c');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect.poll(() => answersTo(TEST, school)).toEqual(['About 2.6 m', 'c']);

  const before = await order(page);
  await page.reload();
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(2);
  // Until a formula is drawn, its TeX stands there.
  await expect.poll(() => order(page)).toEqual(before);
  await expect(page.getByRole('timer')).toHaveText(/^29:/);
  await page.goBack();
  await expect(page.getByText('1/4 Section')).toBeVisible();

  const tablet = await anotherDevice(browser);
  await rememberAccount(tablet, school, STUDENT);
  const other = await tablet.newPage();
  await other.goto('/');
  await expect(other.getByRole('radio', { checked: true })).toHaveCount(2);
  expect(await picked(other)).toEqual(await picked(page));
  await button(other, 'Section').click();
  await other.getByRole('button', { name: /Show how you find/ }).click();
  await button(other, 'Submit').click();
  await button(other, 'OK').click();
  for (const device of [other, page]) await expect(device.getByText('Thank you for your efforts!')).toBeVisible();
  await button(page, 'Done').click();
  await expectTab(page, 'Home');
  await tablet.close();
});

test('an exam that was begun is open again when the line is back, and on a tablet from the page of the work', async ({
  browser,
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, STUDENT);
  const device = await anotherDevice(browser);
  await rememberAccount(device, school, STUDENT);
  const tablet = await device.newPage();
  await openClasswork(tablet, MATHS, /Chapter test/);
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, EXAM).click();
  await button(page, 'Start').click();
  await pick(page, 'About 2.6 m');
  await expect.poll(() => answersTo(TEST, school)).toEqual(['About 2.6 m']);

  await school.faults({ offline: true });
  await page.reload();
  await expectTab(page, 'Home');
  await school.faults({ offline: false });
  await expect(page.getByText('1/4 Section')).toBeVisible();

  await button(tablet, EXAM).click();
  for (const open of [page, tablet]) {
    await expect.poll(() => picked(open)).toEqual([expect.stringContaining('About 2.6 m')]);
    await expect(open.getByRole('timer')).toHaveText(/^29:/);
  }
  await device.close();
});

/** Opens the page on which a student starts the test. */
async function openTest(context: BrowserContext, page: Page, school: School) {
  const line = await lineOf(context);
  await rememberAccount(context, school, STUDENT);
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, EXAM).click();
  return line;
}

for (const isClosed of [false, true]) {
  const when = isClosed ? 'at the next start' : 'when the line is back';
  test(`an exam whose start was answered to nobody opens ${when}, with the time that is left`, async ({
    context,
    page,
    school,
  }) => {
    const line = await openTest(context, page, school);
    line.cutBehindWrite('/schoolwork_exams/');
    await button(page, 'Start').click();
    await expect(page.getByRole('dialog')).toContainText('It may have begun.');
    expect(await marker(school)).toBeTruthy();
    await button(page, 'OK').click();
    await line.mend();
    if (isClosed) await page.reload();
    await expect(page.getByText('1/4 Section')).toBeVisible();
    await expect(page.getByRole('timer')).toHaveText(/^29:/);
  });
}

test('an exam whose start stalls on its way says so, and opens when it has begun', async ({
  context,
  page,
  school,
}) => {
  const line = await openTest(context, page, school);
  line.stallAtWrite('/schoolwork_exams/');
  const pressed = Date.now();
  await button(page, 'Start').click();
  await expect(page.getByRole('dialog')).toContainText('It may have begun.', { timeout: 30_000 });
  expect(Date.now() - pressed).toBeLessThan(25_000);
  await button(page, 'OK').click();
  await page.goBack();
  expect(await marker(school)).toBeNull();
  await line.mend();
  await expect(page.getByText('1/4 Section')).toBeVisible();
});

/** Starts a homework, and hands it in after the line was lost. */
async function submitWithoutLine(page: Page, school: School) {
  await rememberAccount(page.context(), school, STUDENT);
  await openClasswork(page, MATHS, /triangles in my house/);
  await startHomework(page);
  await expect(page.getByText('1/2 Section')).toBeVisible();
  await school.faults({ offline: true });
  await pick(page, 'A set square');
  await button(page, 'Next').click();
  await button(page, 'Submit').click();
  await button(page, 'OK').click();
  await expect(page.getByText('Waiting for the connection')).toBeVisible();
}

test('homework that ends without a line is handed in with its answers when the line is back', async ({
  page,
  school,
}) => {
  await submitWithoutLine(page, school);
  expect(await marker(school)).toBeTruthy();

  await school.faults({ offline: false });
  await expect(page.getByText('Thank you for your efforts!')).toBeVisible();
  expect(await answersTo(HOMEWORK, school)).toEqual(['A set square · កែង']);
  expect(await marker(school)).toBeNull();
  await button(page, 'Done').click();
  await expect(button(page, 'Done')).toBeDisabled();
});

test('homework that was handed in without a line goes out after a restart, with its answers', async ({
  context,
  page,
  school,
}) => {
  await submitWithoutLine(page, school);
  await page.close();

  const later = await context.newPage();
  await later.goto('/');
  await expectTab(later, 'Home');
  const data = await school.document(`academic_year/school_year_12/student_classwork/${HOMEWORK}`);
  await openRoute(later, 'EXAM_HOMEWORK_DETAIL', { data, type: 'CLASSWORK' });
  await expect(later.getByRole('alert').filter({ hasText: 'handed in by itself' })).toBeVisible();
  expect(await marker(school)).toBeTruthy();
  await school.faults({ offline: false });
  await expect.poll(() => marker(school)).toBeNull();
  expect(await answersTo(HOMEWORK, school)).toEqual(['A set square · កែង']);
  await expect(later.getByText('handed in by itself')).toHaveCount(0);
  await expect(later.getByRole('dialog')).toHaveCount(0);
});

test('a subject of the school’s exam is taken on its site, and counts as done', async ({ context, page, school }) => {
  await rememberAccount(context, school, STUDENT);
  await page.goto('/');
  await tab(page, 'Account').click();
  const subject = page.getByRole('button', { name: /^Mathematics/ });
  await subject.click();
  await expect(page.getByText('Point: 50')).toBeVisible();
  await expect(page.getByText('Period: 45 Min')).toBeVisible();
  await page.getByRole('button', { name: /Mid-year exam/ }).click();
  // The exam site is away at first.
  await page.route('**/school-exam/**', (route) => route.abort(), { times: 1 });
  await button(page, 'Start').click();
  await expect(button(page, 'Try again')).toBeVisible();
  const finish = page.frameLocator('iframe').getByRole('button', { name: 'Finish' });
  await expect(finish).toBeVisible();
  await page.reload();
  await finish.click();
  await expect(page.getByText('Thank you for your efforts!')).toBeVisible();
  await button(page, 'Done').click();
  await expectTab(page, 'Account');
  await expect(subject).toContainText('Done');
});
