import { type BrowserContext, expect, type Locator, type Page } from '@playwright/test';
import { button, openRoute, rememberAccount, type School, tab } from './school';

export const MATHS = 'គណិតវិទ្យា';
export const ENGLISH = 'ភាសាអង់គ្លេស';

/** Starts the app and opens one of the student's classes of today. */
export async function openClass(page: Page, subject: string) {
  await page.goto('/');
  await tab(page, 'Account').click();
  await button(page, subject).click();
}

/** Presses something, and stops the clock of the window at that moment. It has to be installed before the app starts. */
export async function pressAndStopClock(page: Page, place: Locator) {
  await expect(place).toBeVisible();
  await page.clock.pauseAt(Date.now() + 1000);
  await expect(async () => {
    // What has just moved takes no press until some time has passed.
    await page.clock.runFor(500);
    await place.click({ timeout: 2000 });
  }).toPass();
}

/** Opens a page and leaves it at once, on a slow machine too, since the clock stands still meanwhile. */
export async function glance(page: Page, way: Locator, back: Locator) {
  await pressAndStopClock(page, way);
  await page.clock.runFor(300);
  await back.click();
  await page.clock.runFor(500);
  await page.clock.resume();
}

/** Opens the page of a parent's first child. */
export const openChild = (page: Page) => button(page, 'View details').first().click();

/** Opens a lesson from the list of its class. */
export async function openLesson(page: Page, title: RegExp, subject = MATHS) {
  await openClass(page, subject);
  await openRoute(page, 'LIST_LESSON');
  const lesson = page.getByRole('button', { name: title });
  await page.mouse.move(195, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(lesson).toBeVisible({ timeout: 500 });
  }).toPass();
  await lesson.click();
}

/** Opens a work of a class from its list. */
export async function openClasswork(page: Page, subject: string, title: RegExp) {
  await openClass(page, subject);
  await page.getByRole('tab', { name: 'Classwork' }).click();
  await page.getByRole('button', { name: title }).click();
}

/** Waits until the page knows whether the work was done before. */
export async function startHomework(page: Page) {
  const start = button(page, 'កិច្ចការផ្ទះ');
  await expect(start).not.toHaveAttribute('aria-busy', 'true');
  await start.click();
  await button(page, 'Start').click();
}

/** Attaches a photo to a written answer. */
export async function attachPhoto(page: Page, name: string, by = 'Attach file') {
  const choose = await openPhotos(page, by);
  await choose(name);
}

/** Opens the picker, which stays open until the result is called. */
export async function openPhotos(page: Page, by = 'Attach file') {
  await button(page, by).first().click();
  const [photos] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'Photos').click()]);
  return (name: string) => photos.setFiles({ name, mimeType: 'image/svg+xml', buffer: Buffer.from('<svg/>') });
}

/** Opens the work of a group that is due today. */
export async function openGroupWork(page: Page) {
  await openClass(page, MATHS);
  await page.getByText('Group', { exact: true }).click();
  await page.getByRole('button', { name: /How tall is our school/ }).click();
}

/** Adds a file to the open work of a group. */
export async function attach(page: Page, name: string) {
  await button(page, 'Attach').click();
  const picker = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Files' }).click();
  await (await picker).setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from(`This is ${name}.`) });
  await expect(button(page, name)).toBeVisible();
}

/** Opens the sheet in which a lecturer takes the attendance of the English class. */
export async function openSheet(context: BrowserContext, page: Page, school: School) {
  await rememberAccount(context, school, 'lecturer_t004', 'INSTRUCTOR');
  await page.goto('/');
  await tab(page, 'Account').click();
  await button(page, 'English').first().click();
  await button(page, 'Attendance').last().click();
  await button(page, 'Check Attendance').click();
}
