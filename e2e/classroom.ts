import type { Page } from '@playwright/test';
import { button } from './school';

export const MATHS = 'គណិតវិទ្យា';

/** Opens one of the student's classes of today from the start. */
export async function openClass(page: Page, subject: string) {
  await page.goto('/');
  await button(page, 'Account').click();
  await button(page, subject).click();
}
