import type { BrowserContext, Page } from '@playwright/test';
import { signIn } from './accounts';
import { attachPhoto, ENGLISH, MATHS, openClass, openClasswork, startHomework } from './classroom';
import { button, expect, tab, test } from './school';

// The library of Firebase treats the second tab of a browser differently: the first one hears the news for both.

/** Opens a homework with a letter in two tabs. */
async function openLetter(context: BrowserContext, page: Page) {
  await page.goto('/');
  await signIn(page, 'STUDENT', '1001');
  await expect(button(page, ENGLISH)).toBeVisible();
  await openClasswork(page, ENGLISH, /pen friend/);
  await startHomework(page);
  await expect(button(page, 'Next')).toBeVisible();
  const second = await context.newPage();
  await second.goto('/');
  for (const each of [page, second]) await button(each, 'Next').click();
  return second;
}

const letterOf = (page: Page) => page.getByPlaceholder('Answer ...');
const thanks = (page: Page) => page.getByText('Thank you for your efforts!');

async function submit(page: Page) {
  await button(page, 'Submit').click();
  await button(page, 'OK').click();
}

/** Holds the next upload until the result is called. */
async function holdUpload(context: BrowserContext) {
  let goOn = () => {};
  const held = new Promise<void>((resolve) => (goOn = resolve));
  // The first is the place in the local cloud, the second that of Firebase.
  await context.route(/\/files\/|\/v0\/b\//, (route) => held.then(() => route.continue()), { times: 1 });
  return goOn;
}

test('what is written and handed in in a second tab stays there, and ends the work in both', async ({
  context,
  page,
}) => {
  const second = await openLetter(context, page);
  // Several times, since it went wrong only when the news came at a bad moment.
  for (const text of ['Dear', 'Dear friend', 'Dear friend, how', 'Dear friend, how are', 'Dear friend, how are you?']) {
    await letterOf(second).fill(text);
    await button(second, 'Submit answers').click();
    await expect(letterOf(page)).toHaveValue(text);
    await second.waitForTimeout(500);
    expect(await letterOf(second).inputValue()).toBe(text);
  }
  await submit(second);
  for (const each of [page, second]) await expect(thanks(each)).toBeVisible();
});

test('photos of an answer are the same in both tabs, also when one removes what the other is uploading', async ({
  context,
  page,
}) => {
  const second = await openLetter(context, page);
  await attachPhoto(second, 'page-1.svg');
  await expect(button(page, 'Remove page-1.svg')).toBeVisible();
  const goOn = await holdUpload(context);
  await attachPhoto(page, 'page-2.svg');
  await button(second, 'Remove page-2.svg').click();
  await expect(button(second, 'Remove page-2.svg')).toBeHidden();
  goOn();
  await attachPhoto(page, 'page-3.svg');
  for (const each of [page, second]) {
    await expect(button(each, 'Remove page-3.svg')).toBeVisible();
    await expect(button(each, 'Remove page-1.svg')).toBeVisible();
    await expect(button(each, 'Remove page-2.svg')).toBeHidden();
  }
  await submit(page);
  for (const each of [page, second]) await expect(thanks(each)).toBeVisible();
});

test('a work is handed in from a tab while the browser has put the one that uploads a photo to sleep', async ({
  context,
  page,
}) => {
  const second = await openLetter(context, page);
  await holdUpload(context);
  await attachPhoto(page, 'page-1.svg');
  await expect(button(second, 'Remove page-1.svg')).toBeVisible();
  const browser = await context.newCDPSession(page);
  await browser.send('Debugger.enable');
  await browser.send('Debugger.pause');
  await submit(second);
  await expect(thanks(second)).toBeVisible();
  await browser.send('Debugger.disable');
  await expect(thanks(page)).toBeVisible();
});

test('a letter that is typed and deleted in one tab leaves the long message that stands in the other', async ({
  context,
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'STUDENT', '1001');
  await expect(button(page, MATHS)).toBeVisible();
  const second = await context.newPage();
  const message = (each: Page) => each.getByPlaceholder('Write message...');
  for (const each of [page, second]) {
    await openClass(each, MATHS);
    await each.getByRole('tab', { name: 'People' }).click();
    await each.getByRole('button', { name: 'Tep Makara' }).click();
  }
  await message(page).fill('Are you coming to the river on Sunday?');
  await expect(message(second)).toHaveValue('Are you coming to the river on Sunday?');
  await message(second).press('x');
  await message(second).press('Backspace');
  await page.close();
  await second.reload();
  await openClass(second, MATHS);
  await second.getByRole('tab', { name: 'People' }).click();
  await second.getByRole('button', { name: 'Tep Makara' }).click();
  await expect(message(second)).toHaveValue('Are you coming to the river on Sunday?');
});

test('a placement test that is started in a second tab opens there', async ({ context, page }) => {
  await page.goto('/');
  await signIn(page, 'STUDENT', 'S37', '123456789');
  await expect(button(page, 'Start Placement Test')).toBeVisible();
  const second = await context.newPage();
  await second.goto('/');
  await tab(second, 'Account').click();
  await button(second, 'Start Placement Test').click();
  await expect(second.getByRole('timer')).toBeVisible();
});
