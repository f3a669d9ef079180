/*
 * Covers what concerns the app as a whole: its language, a forced update, messages from the school
 * and signing out. Most steps go through the page, while `school` changes or reads the data behind
 * it, so a test can compare what is stored before and after. The tests start in English as a
 * guest, with `start` waiting for the Home tab. `chooseLanguage` needs that too, since it finds
 * its buttons by their labels in the current language.
 */
import type { Page } from '@playwright/test';
import { button, expect, expectTab, rememberAccount, tab, test } from './school';

/**
 * The first two labels are looked up in the language that is left, the last one in the language
 * that is chosen. From `en` to `kh` it presses More, Change Languages and ភាសាខ្មែរ, then waits
 * for the tab ទំព័រដើម.
 */
async function chooseLanguage(page: Page, { from, to }: { from: 'en' | 'kh'; to: 'en' | 'kh' }) {
  const more = { en: 'More', kh: 'បន្ថែម' };
  const change = { en: 'Change Languages', kh: 'ជ្រើសរើសភាសា' };
  const names = { en: 'English', kh: 'ភាសាខ្មែរ' };
  await tab(page, more[from]).click();
  await button(page, change[from]).click();
  await page.getByRole('dialog').getByRole('button', { name: names[to] }).click();
  await expectTab(page, { en: 'Home', kh: 'ទំព័រដើម' }[to]);
}

async function start(page: Page) {
  await page.goto('/');
  await expectTab(page, 'Home');
}

test('a newcomer changes to Khmer, and it stays', async ({ page, school }) => {
  await start(page);
  // A list of patterns also fixes the number and the order, so a guest has exactly these three
  // tabs.
  await expect(page.getByRole('tablist').getByRole('tab')).toHaveText([/Home/, /Account/, /More/]);
  // Kept for the end: neither the change of language nor the reload may add another guest or alter
  // this one.
  const guests = await school.collection('anonymous');
  await chooseLanguage(page, { from: 'en', to: 'kh' });
  await page.reload();
  await expectTab(page, 'ទំព័រដើម');
  expect(await school.collection('anonymous')).toEqual(guests);
});

test('a version that has become too old can only be updated', async ({ page, school }) => {
  await start(page);
  const path = 'stores/lrd_school/sys_apps/classroom';
  // The other fields are spread in, so that only the version differs. The app is already open, so
  // the alert has to come without a reload.
  await school.put({ [path]: { ...(await school.document(path)), android_version: '99.0.0' } });
  const alert = page.getByRole('dialog', { name: 'Update Available' });
  await expect(alert.getByRole('button')).toHaveText(['Update Now!']);
  await page.keyboard.press('Escape');
  await page.mouse.click(10, 10);
  // An alert that was closing could still be visible for a moment, and the check would pass too
  // early.
  await page.waitForTimeout(500);
  await expect(alert).toBeVisible();
});

test('a message from the school opens its event once, also after the language has changed', async ({
  page,
  school,
}) => {
  await start(page);
  // Two changes bring the app back to English. If each of them left another listener behind, the
  // message would come up more than once, and the press on the one alert would fail.
  await chooseLanguage(page, { from: 'en', to: 'kh' });
  await chooseLanguage(page, { from: 'kh', to: 'en' });
  const data = { title: 'Science Fair', body: 'Bring your family!', type: 'EVENT', key: 'event_science_fair' };
  await school.push({ topic: 'lrd_school', data });
  await page.getByRole('alert').getByRole('button', { name: 'Science Fair' }).dblclick();
  // The pattern allows one announcement directly on top of the tabs and nothing after it, so a
  // second one opened by the double press would not match.
  await expect(page).toHaveURL(/MAIN_TAB\([^)]*\)\.VIEW_ANNOUNCEMENT$/);
  await expect(page.getByRole('alert')).toHaveCount(0);
  await page.goBack();
  await expectTab(page, 'Home');
});

test('whoever signs out is asked first, and leaves nothing but the language', async ({ page, context, school }) => {
  await start(page);
  // Read before the account is put on the device, so that the end can show that signing out
  // returns to this same guest.
  const guests = await school.collection('anonymous');
  await rememberAccount(context, school, 'student_1001');
  await page.reload();
  await tab(page, 'More').click();
  await expect(page.getByText('ID: 1001')).toBeVisible();

  // Answering No closes the alert and leaves the student signed in.
  await button(page, 'Log out').click();
  await button(page, 'No').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText('ID: 1001')).toBeVisible();

  await button(page, 'Log out').click();
  // The second tap must not open what is below the alert.
  await button(page, 'Yes').dblclick();
  await expect(page.getByText('ID: 1001')).toHaveCount(0);
  await expect(page).toHaveURL(/MORE_TAB\)$/);
  // Spread into a plain object, since only plain data can come back from the page.
  const kept = () => page.evaluate(() => ({ ...localStorage }) as Record<string, string>);
  // The guest may return a moment after the account is gone, so this is polled. While nothing is
  // stored, the fallback gives an undefined `uid` instead of an error in parsing.
  await expect.poll(async () => JSON.parse((await kept()).LOCAL_CLOUD_USER ?? '{}').uid).toBe(guests[0]?.id);
  const keys = Object.keys(await kept());
  expect(keys).toContain('TREVOLK_CLOUD_LANGUAGE');
  for (const gone of ['account', 'login_type', 'ADMISSION', 'ACADEMIC_YEAR']) {
    // Compared by their endings, so that a key counts whatever prefix it is stored with.
    expect(keys.filter((key) => key.endsWith(gone))).toEqual([]);
  }
  expect(await school.collection('anonymous')).toEqual(guests);
});
