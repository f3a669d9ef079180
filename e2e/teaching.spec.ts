import type { Page } from '@playwright/test';
import { MATHS, openClass } from './classroom';
import { anotherDevice, button, expect, openRoute, rememberAccount, tab, test } from './school';

const CLASSES = 'academic_year/school_year_12/schedules';
const MATHS_8A = `${CLASSES}/class_math_8a`;

/** The lecturer has two classes in mathematics: the first is 8A, the last 5B. */
async function openOwnClass(page: Page, which: 'first' | 'last' = 'first') {
  await button(page, 'Mathematics')[which]().click();
  await expect(page.getByText('Activities')).toBeVisible();
}

test.beforeEach(async ({ context, page, school }) => {
  await rememberAccount(context, school, 'lecturer_t001', 'INSTRUCTOR');
  await page.goto('/');
  await tab(page, 'Account').click();
});

test('a class gets a work once, and a student sees it at once', async ({ browser, page, school }) => {
  const device = await anotherDevice(browser);
  await rememberAccount(device, school, 'student_1001');
  const student = await device.newPage();
  await openClass(student, MATHS);
  await student.getByRole('tab', { name: 'Classwork' }).click();
  const listed = student.getByRole('button', { name: /A map of my neighbourhood/ });
  await expect(student.getByRole('button', { name: /Draw three triangles/ })).toBeVisible();
  await expect(listed).toHaveCount(0);

  await openOwnClass(page);
  const fillIn = async () => {
    await button(page, 'Classwork').last().click();
    await page.getByRole('button', { name: /Choose Assign Classwork/ }).click();
    await page.getByRole('button', { name: /A map of my neighbourhood/ }).click();
  };
  await fillIn();
  await button(page, 'Post').dblclick();
  await expect(listed).toBeVisible();
  await expect(page.getByText('Activities')).toBeVisible();

  await fillIn();
  await button(page, 'Post').click();
  await expect(page.getByText('Classwork already assigned. Try again!')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('Failed to assign classwork.')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByRole('button', { name: /A map of my neighbourhood/ })).toBeVisible();
  const works = await school.collection(`${MATHS_8A}/classwork`);
  expect(works.filter((work) => JSON.stringify(work).includes('A map of my neighbourhood'))).toHaveLength(1);
  await device.close();
});

test('what a lecturer gives lands in the class that is open', async ({ page, school }) => {
  await openOwnClass(page);
  await page.getByRole('tab', { name: 'Discussion' }).click();
  await expect(page.getByText('Team Romduol needs one')).toBeVisible();
  await button(page, 'Back').last().click();
  await openOwnClass(page, 'last');
  // Something changes in the class that was open before.
  await school.put({ [MATHS_8A]: { ...(await school.document(MATHS_8A)), totalDiscussion: 99 } });

  await button(page, 'Material').click();
  await page.getByRole('button', { name: /Share Material/ }).click();
  await page.getByRole('button', { name: /Formula card/ }).click();
  await button(page, 'Post').click();
  await expect(page.getByText('Activities')).toBeVisible();
  expect(await school.document(`${CLASSES}/class_math_5b`)).toMatchObject({ totalLesson: 3 });
  expect(await school.document(MATHS_8A)).toMatchObject({ totalLesson: 11 });
});

test('a lecturer holds a video meeting, and a student joins it', async ({ browser, context, page, school }) => {
  await openOwnClass(page);
  await button(page, 'Conference').last().click();
  const hosted = context.waitForEvent('page');
  await button(page, 'Create Conference').click();
  await expect((await hosted).getByText('Oum Veasna (host)')).toBeVisible();

  const device = await anotherDevice(browser);
  await rememberAccount(device, school, 'student_1001');
  const student = await device.newPage();
  await openClass(student, MATHS);
  // The card of the open check-in comes above the button, and moves it.
  await expect(button(student, 'Check')).toBeVisible();
  const joined = device.waitForEvent('page');
  await button(student, 'Join now').click();
  await expect((await joined).getByText('Sovann Rithy')).toBeVisible();
  await expect((await joined).getByText('Oum Veasna (host)')).toBeVisible();
  await device.close();
});

test('a lecturer changes the phone number, and then the e-mail without a line: both stay', async ({ page, school }) => {
  const change = async (field: string, value: string, answer: string) => {
    await openRoute(page, 'UPDATE_PROFILE_LECTURER');
    await page.getByPlaceholder(field).fill(value);
    await button(page, 'Save').click();
    await expect(page.getByRole('dialog')).toContainText(answer);
    await button(page, 'OK').click();
  };
  // As a spreadsheet stores it.
  const profile = { ...(await school.document('employees/lecturer_t001')), mobile_phone: 12000201 };
  await school.put({ 'employees/lecturer_t001': profile });
  await expect(page.getByText('Phone number: 12000201')).toBeVisible();
  await change('Phone', '012 345 678', 'Success');
  await school.faults({ offline: true });
  await change('Email', 'veasna@school.test', 'not sent yet');
  await expect(page.getByText('012 345 678 and Email: veasna@school.test')).toBeVisible();
  await school.faults({ offline: false });
  await expect
    .poll(() => school.document('employees/lecturer_t001'))
    .toMatchObject({ mobile_phone: '012 345 678', email: 'veasna@school.test' });
  await expect(page.getByText('012 345 678 and Email: veasna@school.test')).toBeVisible();
});
