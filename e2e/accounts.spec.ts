import type { Page } from '@playwright/test';
import { expect, expectTab, test } from './school';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const ids = { INSTRUCTOR: 'គណនីសាស្ត្រាចារ្យ', PARENT: 'គណនីអាណាព្យាបាល', STUDENT: 'គណនីសិស្ស' };

async function openSignIn(page: Page, type: keyof typeof ids) {
  await button(page, 'Account').click();
  await button(page, ids[type]).click();
}

test('a guest finds the school and its three kinds of account', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Account').click();
  await expect(page.getByRole('heading', { name: 'Larimond School' })).toBeVisible();
  const choices = page.getByRole('button').filter({ hasText: /^គណនី/ });
  await expect(choices).toHaveText([ids.INSTRUCTOR, ids.PARENT, ids.STUDENT]);
});

test('a student signs in: first wrong, then right', async ({ page, school }) => {
  const student = () => school.document('students/student_1001');
  const expectRefusal = async () => {
    const alert = page.getByRole('dialog', { name: 'Student Account' });
    await expect(alert).toContainText('Invalid account and password. Try again!');
    await alert.getByRole('button').click();
    await expect(alert).toHaveCount(0);
  };
  await page.goto('/');
  await openSignIn(page, 'STUDENT');
  await expect(page.getByRole('heading', { name: 'Student Account' })).toBeVisible();
  await button(page, 'Sign In').click();
  await expectRefusal();

  await page.getByPlaceholder('Student ID').fill('1001');
  await page.getByPlaceholder('Password').fill('homework');
  await button(page, 'Sign In').click();
  await expectRefusal();
  expect(await student()).not.toHaveProperty('deviceUser');

  await page.getByPlaceholder('Password').fill('classroom');
  await button(page, 'Sign In').click();
  await expectTab(page, 'Account');
  await expect(page.getByText('Sovann Rithy')).toBeVisible();
  await expect
    .poll(async () => (await student()).deviceUser)
    .toEqual({
      model: '',
      brand: '',
      deviceId: expect.stringMatching(/^\w{20}$/),
      iPAddress: '',
      osVersion: '',
      isTablet: false,
      carrier: '',
      dateLogIn: { $time: expect.any(Number) },
    });
});
