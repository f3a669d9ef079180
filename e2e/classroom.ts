import type { Page } from '@playwright/test';

/** Opens one of the student's classes of today from the start. */
export async function openClass(page: Page, subject: string) {
  await page.goto('/');
  await page.getByRole('button', { name: 'Account', exact: true }).click();
  await page.getByRole('button', { name: subject, exact: true }).click();
}
