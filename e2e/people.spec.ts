/*
 * Plays one school day with several people at once, each on a device of their own and all against
 * the same school. What one of them does has to reach the others: the student's check-in changes
 * the numbers on the lecturer's open page. The order therefore matters, since the attendance list
 * has to be open before the student checks in. At the end everyone signs out from the start page.
 */
import type { Browser, BrowserContextOptions } from '@playwright/test';
import { signIn, signOut } from './accounts';
import { openChild } from './classroom';
import { button, expect, expectTab, test } from './school';

/**
 * The permission is granted beforehand, so no question about the location interrupts a check-in.
 */
const atSchool: BrowserContextOptions = {
  geolocation: { latitude: 11.55, longitude: 104.92 },
  permissions: ['geolocation'],
};

/** Each person starts on a device that belongs to nobody yet. */
async function newDevice(browser: Browser) {
  // A context has its own storage, which lets four people be signed in at the same time in one
  // browser.
  const page = await (await browser.newContext(atSchool)).newPage();
  // Runs before the app's scripts on every load. `??=` sets English only where no language is
  // stored, so a language chosen later would survive the next load.
  await page.addInitScript(() => (localStorage['TREVOLK_CLOUD_LANGUAGE'] ??= 'en'));
  await page.goto('/');
  await expectTab(page, 'Home');
  return page;
}

test('a guest, an applicant, a lecturer, a student and a parent go through their day', async ({ browser }) => {
  // Triples the time allowed, as four people act one after another in a single test.
  test.slow();
  const lecturer = await newDevice(browser);
  // The guest of the title: before signing in, the lecturer's device already shows the news of the
  // school.
  await expect(lecturer.getByRole('button', { name: /412 books and a ramp/ })).toBeVisible();
  await signIn(lecturer, 'INSTRUCTOR', 'T004');
  await button(lecturer, 'English').first().click();
  await button(lecturer, 'Attendance').last().click();
  await button(lecturer, 'Check Attendance').click();
  await expect(lecturer.getByText('Pending 8')).toBeVisible();
  await button(lecturer, 'Present').click();
  await expect(lecturer.getByText('Success created attendance')).toBeVisible();
  await button(lecturer, 'OK').click();
  // Opened again and left open, so that the student's check-in can be seen to arrive: Pending
  // falls from 8 to 7 without a reload.
  await button(lecturer, 'Check Attendance').click();

  const student = await newDevice(browser);
  await signIn(student, 'STUDENT', '1001');
  // The name of the subject may come in either language.
  await student
    .getByRole('button', { name: /English|អង់គ្លេស/ })
    .first()
    .click();
  await button(student, 'Check').click();
  await expect(lecturer.getByText('Pending 7')).toBeVisible();
  await lecturer.getByRole('button', { name: /Pich Chanthou/ }).click();
  await button(lecturer, 'Absent').click();
  // The total is expected at 2 after the student's check-in and one absence set by the lecturer.
  await expect(lecturer.getByText('Check-in 2')).toBeVisible();

  await student.getByRole('tab', { name: 'Discussion' }).click();
  await button(student, "What's on your mind?").click();
  // The keyboard types into whatever has the focus, so the text box must have it first.
  await expect(student.getByRole('textbox')).toBeFocused();
  await student.keyboard.type('Which page is the homework on?');
  await button(student, 'Post').click();
  await expect(student.getByPlaceholder('Write a discussion topic')).toBeHidden();
  await expect(student.getByText('Which page is the homework on?')).toBeVisible();

  const parent = await newDevice(browser);
  await signIn(parent, 'PARENT', '012000101');
  await openChild(parent);
  await expect(parent.getByText('Hello! Sovann Rithy')).toBeVisible();
  await button(parent, 'Back').last().click();
  await parent.getByRole('button', { name: 'Permission' }).click();
  await parent.getByText('Sovann Rachana').last().click();
  await parent.getByRole('button', { name: 'Create Permission' }).click();
  await parent.getByPlaceholder('សរសេរមូលហេតុ').fill('A cousin marries.');
  // The same date for the first and the last day asks for a single day of leave.
  for (const day of ['ចាប់ពីថ្ងៃ', 'រហូតដល់ថ្ងៃ']) {
    await parent.getByText(day).last().click();
    await parent.locator('input[type=date]:visible').last().fill('2028-02-28');
    await parent.getByRole('button', { name: 'Confirm' }).last().click();
  }
  await parent.getByRole('button', { name: 'បញ្ជូនពាក្យស្នើរសុំ' }).click();
  await parent.getByText('អរគុណ').click();
  // One request was there before, so the new one makes two.
  await expect(parent.getByText('Pending')).toHaveCount(2);

  const applicant = await newDevice(browser);
  await signIn(applicant, 'STUDENT', 'S37', '123456789');
  await button(applicant, 'Start Placement Test').click();
  await applicant.getByRole('radio', { name: 'goes' }).click();
  await button(applicant, 'SUBMIT').click();
  await applicant.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await expect(applicant.getByText('Congratulations!')).toBeVisible();

  // Each person ended on a different page. Loading the start page gives `signOut` the same place
  // to begin from.
  for (const page of [lecturer, student, parent, applicant]) {
    await page.goto('/');
    await signOut(page);
    await page.context().close();
  }
});
