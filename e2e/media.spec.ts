/*
 * Drives the app's media through a real page: players, a picture viewer, documents in a sheet,
 * typeset formulas and the press area of small controls. The tests go through `open`, which loads
 * the start page and waits for the Home tab before it moves to a route by name, so no route is
 * asked for before the app is up. What they look at is what a user would see, plus the requests
 * the page makes for sounds.
 */
import type { Page } from '@playwright/test';
import { button, expect, expectTab, openRoute, test } from './school';

async function open(page: Page, route: string, params?: object) {
  await page.goto('/');
  await expectTab(page, 'Home');
  await openRoute(page, route, params);
}

test('a sound is fetched once, and later comes from the device', async ({ page }) => {
  const fetched: string[] = [];
  // The listener belongs to the page and not to the loaded document, so it goes on counting after
  // `visit` loads the app again.
  page.on('request', (request) => void (request.url().includes('.mp3') && fetched.push(request.url())));
  const visit = async () => {
    await open(page, 'GALLERY');
    await page.getByRole('button', { name: 'Players' }).click();
    await expect(page.getByText('- 00:06').first()).toBeVisible();
  };
  await visit();
  // Nothing here presses Play, so the jump itself has to start the sound. From the six seconds
  // shown it leaves about three until Pause goes away.
  await page.getByRole('button', { name: '3 seconds forward' }).click();
  await expect(page.getByRole('button', { name: 'Pause' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pause' })).toBeHidden();
  await expect(page.getByText('- 00:00')).toBeVisible();

  // Shows that the filter does catch sound requests. Without this, the empty list after the second
  // visit would prove nothing.
  expect(fetched).not.toEqual([]);
  // Emptied in place, because the listener holds this same array.
  fetched.length = 0;
  await visit();
  expect(fetched).toEqual([]);
});

test('pictures turn over the whole window, and close with the browser’s back', async ({ page, baseURL }) => {
  const stored = (name: string) => ({ type: 'image', downloadUrl: `${baseURL}/files/o/samples%2Fphoto-${name}.jpg` });
  // The entry of type `file` is no picture, so three entries make two pictures. The index counts
  // in the list as given: 2 is the classroom photo, which has to be shown as 2 / 2.
  await open(page, 'VIEW_BIG_IMAGE', { data: [stored('library'), { type: 'file' }, stored('classroom')], index: 2 });
  await expect(page.getByText('2 / 2')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();
  // A drag of 250 pixels to the right turns back by one picture. It goes in five steps, so that
  // the page sees a movement and not a single jump.
  await page.mouse.move(100, 400);
  await page.mouse.down();
  await page.mouse.move(350, 400, { steps: 5 });
  await page.mouse.up();
  await expect(page.getByText('1 / 2')).toBeVisible();
  await page.keyboard.press('ArrowRight');
  await expect(page.getByText('2 / 2')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('2 / 2')).toBeHidden();

  // Without an index, the viewer starts at the first picture.
  await openRoute(page, 'VIEW_BIG_IMAGE', { data: [stored('library'), stored('classroom')] });
  await expect(page.getByText('1 / 2')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('1 / 2')).toBeHidden();
});

test('documents of the school open in a sheet, and formulas are drawn', async ({ page }) => {
  await open(page, 'GALLERY');
  await page.getByRole('button', { name: 'Viewers' }).click();
  await page.getByRole('button', { name: 'The document in a sheet' }).click();
  const sheet = page.getByRole('dialog');
  await expect(sheet.frameLocator('iframe').getByRole('img').first()).toBeVisible();
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toBeHidden();

  await page.getByRole('button', { name: 'Questions' }).click();
  // There are two, one as in a question and one as in an exercise. Only there a formula that can't be read is red.
  await expect(page.getByRole('img', { name: 'x is less than 3 បើ a < b' })).toHaveCount(2);
  await expect(page.getByText('បើ a < b').first()).toBeVisible();
  await expect(page.getByText('\\frac{a', { exact: true }).last()).toHaveCSS('color', 'rgb(255, 0, 0)');
});

test('a press beside a control that is drawn smaller than a finger counts too', async ({ page }) => {
  await open(page, 'GALLERY');
  await page.getByRole('button', { name: 'ClassPieces' }).click();
  const more = button(page, 'More').last();
  // The position counts from the top left corner of the control, so a y of -8 lies eight pixels
  // above it.
  await more.click({ position: { x: 10, y: -8 } });
  await expect(more).toBeHidden();
});
