import type { Page } from '@playwright/test';
import { button, expect, expectTab, rememberAccount, tab, test } from './school';
import { openChild } from './classroom';

/** Goes from the classroom through the profile to the page for the password. */
async function openPassword(page: Page) {
  await page.goto('/');
  await tab(page, 'Account').click();
  await button(page, 'Personal Info').click();
  await button(page, 'Change password').click();
  await expect(page.getByRole('heading', { name: 'Change your password' })).toBeVisible();
}

test('a double tap on Back leaves one page', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await openPassword(page);
  await button(page, 'Back').dblclick();
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/\.PROFILE$/);
});

test('after a reload, Back leads through the tabs that were open', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await openPassword(page);
  await page.reload();
  await expectTab(page, 'Home');
  await page.goBack();
  await expectTab(page, 'Account');
  await tab(page, 'More').click();
  await page.goBack();
  await expectTab(page, 'Account');
  await page.goBack();
  await expectTab(page, 'Home');
});

test('Back closes a window, and not the page below it', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await tab(page, 'Account').click();
  await openChild(page);
  await button(page, 'Scan my QR').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveURL(/CHILD_PROFILE/);
  await page.goBack();
  await expectTab(page, 'Account');
});

test('a tab that is not open can neither be seen nor reached', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await page.goto('/');
  const news = page.getByText('Management Team');
  await expect(news).toBeVisible();
  await tab(page, 'More').click();
  await expect(news).toBeHidden();
  await tab(page, 'Home').click();
  await expect(news).toBeVisible();
});

test('a parent who comes to a class of a child by the browser finds the way back', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await tab(page, 'Account').click();
  await openChild(page);
  await page.getByRole('button', { name: 'Mathematics' }).click();
  await expect(page).toHaveURL(/ASSIGNMENT_CHILD/);
  await page.evaluate(() => history.go(-2));
  await expectTab(page, 'Account');
  await page.evaluate(() => history.go(2));
  await expect(page).toHaveURL(/ASSIGNMENT_CHILD/);
  await button(page, 'Back').click();
  await expectTab(page, 'Account');
  await expect(page.getByText('Sovann Rachana')).toBeVisible();
});
