import type { Browser, BrowserContext, Page } from '@playwright/test';
import { signIn } from './accounts';
import { anotherDevice, button, expect, lineOf, type School, test } from './school';

// These run on Firebase's emulators too, so they look at the school only through the app.

const picked = (page: Page) => page.getByRole('radio', { checked: true });
const pick = (page: Page, option: string) => page.getByRole('radio').filter({ hasText: option }).click();

async function open(context: BrowserContext) {
  const page = await context.newPage();
  await page.goto('/');
  return page;
}

/** Begins an exam, and loses the line before the second answer is sent. */
async function beginExam(browser: Browser) {
  // Without a line, Firebase's library asks the internet whether there is one. The test's own device would mind that.
  const context = await anotherDevice(browser);
  const line = await lineOf(context);
  const page = await open(context);
  await signIn(page, 'STUDENT', '1001');
  await button(page, 'គណិតវិទ្យា').first().click();
  await page.getByRole('tab', { name: 'Classwork' }).click();
  await page.getByRole('button', { name: /Chapter test/ }).click();
  await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
  await button(page, 'Start').click();
  await pick(page, 'About 2.6 m');
  await line.cut();
  await pick(page, 'c');
  await expect(page.getByRole('alert')).toContainText('stay on this device');
  return { context, line, page };
}

/** Another device shows what the school has. */
async function expectBothAnswers(device: BrowserContext, password?: string) {
  const page = await open(device);
  await signIn(page, 'STUDENT', '1001', password);
  await expect(picked(page)).toHaveCount(2);
  await device.close();
}

const setPassword = (school: School, password: string) =>
  school.putAccount({ uid: 'student_1001', email: '1001@school.test', password });

for (const isClosed of [false, true]) {
  const when = isClosed ? 'while the app is closed' : 'in a running exam';
  test(`a new password ${when}: the student signs in again, and every answer is there`, async ({ browser, school }) => {
    test.slow();
    const { context, line, page: first } = await beginExam(browser);
    if (isClosed) await first.close();
    await setPassword(school, 'blackboard');
    await line.mend();
    const page = isClosed ? await open(context) : first;
    // After a lost line, Firebase's library waits half a minute before it asks for the visit.
    await expect(page.getByRole('dialog')).toContainText('Please sign in again', { timeout: 60_000 });
    await button(page, 'OK').click();
    await page.getByPlaceholder('Student ID').fill('1001');
    await page.getByPlaceholder('Password').fill('blackboard');
    await button(page, 'Sign In').click();
    await expect(picked(page)).toHaveCount(2);
    await expect(page.getByRole('timer')).toHaveText(/^2\d:/);
    await expect(page.getByRole('alert')).toHaveCount(0);
    await expectBothAnswers(await anotherDevice(browser), 'blackboard');
  });
}

test('while the account service is busy, an exam goes on after a restart, and every answer arrives', async ({
  browser,
  school,
}) => {
  const { context, line, page } = await beginExam(browser);
  await page.close();
  await school.faults({ accounts: 'busy' });
  await line.mend();
  const later = await open(context);
  await expect(picked(later)).toHaveCount(2);
  await expect(later.getByRole('timer')).toHaveText(/^2\d:/);
  await expect(later.getByRole('alert')).toHaveCount(0);
  await school.faults({ accounts: null });
  await expectBothAnswers(await anotherDevice(browser));
});

/** Lets a test lose the way to the school behind a device that stays online, so that the browser tells the app nothing. */
async function wayToSchool(context: BrowserContext, ownAddress = '') {
  let isRefused = false;
  let open = Promise.resolve();
  /** How often everything was lost that was on its way. */
  let losses = 0;
  let mend = () => {};
  await context.routeWebSocket(/.*/, async (socket) => {
    if (isRefused) return void socket.close();
    await open;
    const begun = losses;
    const school = socket.connectToServer();
    socket.onMessage((ask) => begun === losses && school.send(ask));
    school.onMessage((reply) => begun === losses && socket.send(reply));
  });
  await context.route(
    ({ origin }) => origin !== ownAddress,
    (route) => (isRefused ? route.abort() : open.then(() => route.fallback())),
  );
  return {
    refuse: () => void (isRefused = true),
    /** No connection breaks, but nothing arrives any more. */
    swallow() {
      losses++;
      open = new Promise((resolve) => (mend = resolve));
    },
    mend() {
      isRefused = false;
      mend();
    },
  };
}

for (const [how, lose, isRestarted] of [
  ['refuses every connection, also to an app that was started then', 'refuse', true],
  ['swallows everything, and no connection breaks', 'swallow', false],
] as const) {
  test(`the way to the school ${how}: a page says so, and shows its content soon after`, async ({
    baseURL,
    browser,
  }) => {
    const context = await anotherDevice(browser);
    const way = await wayToSchool(context, baseURL);
    const page = await open(context);
    await expect(button(page, 'Events')).toBeVisible();
    way[lose]();
    if (isRestarted) await page.reload();
    await button(page, 'Events').click();
    const problem = page.getByText('There is no connection to the school.').filter({ visible: true });
    await expect(problem.first()).toBeVisible({ timeout: 30_000 });
    way.mend();
    await expect(page.getByText('Science Fair').filter({ visible: true })).toBeVisible();
  });
}
