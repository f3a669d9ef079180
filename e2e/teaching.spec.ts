/*
 * Plays the lecturer's side of a class in the browser, and checks what comes of it on the pages
 * and, in several tests, in the documents that the school has stored. Before each test the context
 * gets a lecturer's account and its page opens the Account tab, which is where openOwnClass starts
 * from. Students come in on devices of their own, so that two accounts can be signed in at the
 * same time. Clock, connection and stored documents are changed through the school fixture, and
 * the open pages have to follow.
 */
import type { Page } from '@playwright/test';
import { MATHS, openClass } from './classroom';
import { anotherDevice, button, expect, minutes, openRoute, rememberAccount, SCHOOL, tab, test } from './school';

const CLASSES = 'academic_year/school_year_12/schedules';
const MATHS_8A = `${CLASSES}/class_math_8a`;

/**
 * In milliseconds, since it is added to Date.now() below.
 */
const DAY = minutes(24 * 60);

/** The lecturer has two classes in mathematics: the first is 8A, the last 5B. */
async function openOwnClass(page: Page, which: 'first' | 'last' = 'first') {
  // The key picks the locator's own first() or last(), so the list with both classes must be
  // showing, as it is on the Account tab.
  await button(page, 'Mathematics')[which]().click();
  await expect(page.getByText('Activities')).toBeVisible();
}

test.beforeEach(async ({ context, page, school }) => {
  // This has to come before the page loads, so that the app finds the account when it starts.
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
  // Another work is awaited first: it proves that the list has loaded. On a page that is still
  // empty, the count of 0 below would pass without meaning anything.
  await expect(student.getByRole('button', { name: /Draw three triangles/ })).toBeVisible();
  await expect(listed).toHaveCount(0);

  await openOwnClass(page);
  const fillIn = async () => {
    await button(page, 'Classwork').last().click();
    await page.getByRole('button', { name: /Choose Assign Classwork/ }).click();
    await page.getByRole('button', { name: /A map of my neighbourhood/ }).click();
  };
  await fillIn();
  // Two quick clicks must still give one work. The count at the end of the test would be 2 if both
  // were carried out.
  await button(page, 'Post').dblclick();
  await expect(listed).toBeVisible();
  await expect(page.getByText('Activities')).toBeVisible();

  // The second try has to be refused with two messages in a row, and the form stays open with the
  // chosen work still in it.
  await fillIn();
  await button(page, 'Post').click();
  await expect(page.getByText('Classwork already assigned. Try again!')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('Failed to assign classwork.')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByRole('button', { name: /A map of my neighbourhood/ })).toBeVisible();
  // The title is looked for in the whole document as text, so the check does not depend on the
  // field that holds it.
  const works = await school.collection(`${MATHS_8A}/classwork`);
  expect(works.filter((work) => JSON.stringify(work).includes('A map of my neighbourhood'))).toHaveLength(1);
  await device.close();
});

test('a work is due on the picked day at school, wherever its lecturer and student are', async ({
  browser,
  school,
}) => {
  // Makes a fresh device in the given time zone. Without a type, rememberAccount falls back on its
  // own default, as it does for the students.
  const abroad = async (timezoneId: string, ...who: [uid: string, type?: string]) => {
    const device = await anotherDevice(browser, { timezoneId });
    await rememberAccount(device, school, ...who);
    return device.newPage();
  };
  const lecturer = await abroad('Pacific/Auckland', 'lecturer_t001', 'INSTRUCTOR');
  await lecturer.goto('/');
  await tab(lecturer, 'Account').click();
  await openOwnClass(lecturer);
  await button(lecturer, 'Classwork').last().click();
  await lecturer.getByRole('button', { name: /Choose Assign Classwork/ }).click();
  await lecturer.getByRole('button', { name: /A map of my neighbourhood/ }).click();
  await lecturer.getByRole('button', { name: /Dateline/ }).click();
  const due = new Date(Date.now() + 3 * DAY);
  // Formats in the school's time zone, because the date in the lecturer's or the test machine's
  // zone may be another one.
  const dueOn = (style: Intl.DateTimeFormatOptions) =>
    due.toLocaleDateString('en-GB', { timeZone: SCHOOL.TZ, ...style });
  // The two parts are formatted apart and joined with a comma, to match a day's label in the
  // calendar, such as "Monday, 3 March 2025".
  const [weekday, day] = [dueOn({ weekday: 'long' }), dueOn({ day: 'numeric', month: 'long', year: 'numeric' })];
  await button(lecturer, `${weekday}, ${day}`).click();
  await button(lecturer, 'Post').click();
  await expect(lecturer.getByText('Activities')).toBeVisible();

  // The Swedish format gives the date as 2025-03-03, which makes 2025-03-03T23:50+07:00: ten
  // minutes before the due day ends at school.
  const lastMinute = Date.parse(`${due.toLocaleDateString('sv', { timeZone: SCHOOL.TZ })}T23:50+07:00`);
  // Both students are in a zone where the local date misleads. At 23:50 at school it is already
  // the next morning in Auckland, yet the work is still open. At 00:10 it is still the morning of
  // the due day in Los Angeles, yet the work has expired.
  for (const [time, timezoneId, state] of [
    [lastMinute, 'Pacific/Auckland', 'កិច្ចការផ្ទះ'],
    [lastMinute + minutes(20), 'America/Los_Angeles', 'Expired'],
  ] as const) {
    // The clock is turned by the distance from the real time, and before the student's device
    // opens the app.
    await school.turnClock(time - Date.now());
    const student = await abroad(timezoneId, 'student_1001');
    await student.goto('/');
    await tab(student, 'Account').click();
    // The class may not be held on the day when the work is due.
    await student.getByRole('radio', { name: 'All' }).click();
    await button(student, MATHS).click();
    await tab(student, 'Classwork').click();
    await student.getByRole('button', { name: /A map of my neighbourhood/ }).click();
    // The page writes the month first: "3 March 2025" becomes "March 3, 2025". parseInt reads the
    // leading 3 and stops at the space.
    const [, month, year] = day.split(' ');
    const shown = student.getByText(`Due Date: ${month} ${parseInt(day)}, ${year}`).last();
    await expect(shown).toBeVisible();
    await expect(button(student, state)).toBeVisible();
  }
});

test('what a lecturer gives lands in the class that is open', async ({ page, school }) => {
  await openOwnClass(page);
  // Opens a part of 8A, so that the app has really worked with that class before it turns to the
  // other one.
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
  // Both classes are read, since a material that landed in 8A would show in that count.
  expect(await school.document(`${CLASSES}/class_math_5b`)).toMatchObject({ totalLesson: 3 });
  expect(await school.document(MATHS_8A)).toMatchObject({ totalLesson: 11 });
});

test('a lecturer holds a video meeting, and a student joins it', async ({ browser, context, page, school }) => {
  await openOwnClass(page);
  await button(page, 'Conference').last().click();
  // The wait begins before the click and is awaited after it. Begun later, it could miss a window
  // that opens at once.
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
  // Fills in one field and leaves the others as the form shows them, so a form with old values
  // would write those back.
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
  // Waits until the app has received the number, so that the form starts from this value and not
  // from the earlier one.
  await expect(page.getByText('Phone number: 12000201')).toBeVisible();
  await change('Phone', '012 345 678', 'Success');
  await school.faults({ offline: true });
  await change('Email', 'veasna@school.test', 'not sent yet');
  await expect(page.getByText('012 345 678 and Email: veasna@school.test')).toBeVisible();
  await school.faults({ offline: false });
  // The e-mail goes out some time after the line is back, hence the poll. Both fields are
  // compared, because a late write of the whole profile could bring the old phone number back.
  await expect
    .poll(() => school.document('employees/lecturer_t001'))
    .toMatchObject({ mobile_phone: '012 345 678', email: 'veasna@school.test' });
  await expect(page.getByText('012 345 678 and Email: veasna@school.test')).toBeVisible();
});
