import type { Page } from '@playwright/test';
import { strings } from '../app/foundation/translator';
import { button } from './school';

export const accountTypes = { INSTRUCTOR: 'គណនីសាស្ត្រាចារ្យ', PARENT: 'គណនីអាណាព្យាបាល', STUDENT: 'គណនីសិស្ស' };

/** Signs in on a device that belongs to nobody yet. */
export async function signIn(page: Page, type: keyof typeof accountTypes, id: string, password = 'classroom') {
  await button(page, strings('account')).click();
  await button(page, accountTypes[type]).click();
  await page.getByRole('textbox').first().fill(id);
  await page.getByPlaceholder(strings('password')).fill(password);
  await button(page, strings('signIn')).click();
}
