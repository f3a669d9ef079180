import type { Page } from '@playwright/test';

export const accountTypes = { INSTRUCTOR: 'គណនីសាស្ត្រាចារ្យ', PARENT: 'គណនីអាណាព្យាបាល', STUDENT: 'គណនីសិស្ស' };

/** Signs in on a device that belongs to nobody yet. */
export async function signIn(page: Page, type: keyof typeof accountTypes, id: string, password = 'classroom') {
  await page.getByRole('button', { name: 'Account', exact: true }).click();
  await page.getByRole('button', { name: accountTypes[type], exact: true }).click();
  await page.getByRole('textbox').first().fill(id);
  await page.getByPlaceholder('Password').fill(password);
  await page.getByRole('button', { name: 'Sign In', exact: true }).click();
}
