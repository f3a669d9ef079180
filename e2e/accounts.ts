import type { Page } from '@playwright/test';
import { strings } from '../app/foundation/translator';

export const accountTypes = { INSTRUCTOR: 'គណនីសាស្ត្រាចារ្យ', PARENT: 'គណនីអាណាព្យាបាល', STUDENT: 'គណនីសិស្ស' };

/** Signs in on a device that belongs to nobody yet. */
export async function signIn(page: Page, type: keyof typeof accountTypes, id: string, password = 'classroom') {
  await page.getByRole('button', { name: strings('account'), exact: true }).click();
  await page.getByRole('button', { name: accountTypes[type], exact: true }).click();
  await page.getByRole('textbox').first().fill(id);
  await page.getByPlaceholder(strings('password')).fill(password);
  await page.getByRole('button', { name: strings('signIn'), exact: true }).click();
}
