/*
 * Takes applicants through the placement test and the places where it can break off: refused
 * writes, a second device, a part whose time is over, and leaving between two parts. `begin` signs
 * in and waits for the timer, so what follows acts on a test that is running. The stored documents
 * are then changed to move time on or to give somebody a test, and read to see that no answer was
 * lost. `ok` answers the dialog that follows SUBMIT or reports a test left unfinished.
 */
import type { Page } from '@playwright/test';
import { signIn, signOut } from './accounts';
import { attachPhoto } from './classroom';
import { anotherDevice, button, expect, minutes, openRoute, tab, test, time } from './school';

const PASSWORD = '123456789';
const ok = (page: Page) => page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();

async function begin(page: Page, id: string) {
  await page.goto('/');
  await signIn(page, 'STUDENT', id, PASSWORD);
  await button(page, 'Start Placement Test').click();
  await expect(page.getByRole('timer')).toBeVisible();
}

test('a placement test goes on where it was, on another device too, and ends on both', async ({
  page,
  browser,
  school,
}) => {
  await begin(page, 'S37');
  // The choice below can't be saved, and the page has to say so instead of losing it in silence.
  await school.faults({ failWrites: 9 });
  await page.getByRole('radio', { name: 'goes' }).click();
  await expect(page.getByText('Your answers are not saved yet.')).toBeVisible();
  await school.faults({ failWrites: 0 });
  // Once writing works again, this answer has to carry the refused one along. The two checked
  // radios on the other device show that both were stored.
  await page.getByRole('radio', { name: 'Twenty to ten' }).click();
  await expect(page.getByText('Your answers are not saved yet.')).toBeHidden();
  await page.getByPlaceholder('Write your answer...').fill('My school is near the river.');
  await page.goBack();
  await button(page, 'Submit Writing').click();

  const other = await (await anotherDevice(browser)).newPage();
  // The same address without its query, so the second device gets no parameters from the first and
  // has to find the test through the account.
  await other.goto(page.url().split('?')[0] ?? '');
  await signIn(other, 'STUDENT', 'S37', PASSWORD);
  // The clock goes on instead of starting anew. The pattern accepts only 49 minutes and some
  // seconds, so the steps before this must not take longer than that allows.
  await expect(other.getByRole('timer')).toHaveText(/^49:/);
  await expect(other.getByRole('radio', { checked: true })).toHaveCount(2);
  await expect(other.getByPlaceholder('Write your answer...')).toHaveValue('My school is near the river.');
  await button(other, 'SUBMIT').click();
  await ok(other);
  // Nobody touches the first device after the other one has submitted, so it has to learn of the
  // end by itself.
  for (const device of [other, page]) await expect(device.getByText('Congratulations!')).toBeVisible();
  expect((await school.document('students/applicant_s37')).placementTest).toBeNull();
  await button(other, 'Go To Account').click();
  await expect(other.getByText('Please wait for the examiner to contact you')).toBeVisible();
});

test('a large photo that is chosen just before SUBMIT is part of the essay', async ({ page, school }) => {
  // Stands in for the browser's own function before the app's scripts run, so it must be added
  // before `begin` loads the page. Reading a picture now takes two seconds longer, and SUBMIT is
  // pressed while the photo is still being read.
  await page.addInitScript(() => {
    const read = globalThis.createImageBitmap;
    const readSlowly = async (file: Blob) => {
      await new Promise((resolve) => setTimeout(resolve, 2000));
      return read(file);
    };
    Object.assign(globalThis, { createImageBitmap: readSlowly });
  });
  await begin(page, 'S37');
  await attachPhoto(page, 'page.svg', 'Attachment');
  await button(page, 'SUBMIT').click();
  await ok(page);
  await expect(page.getByText('Congratulations!')).toBeVisible();
  // The essay may lie in any of the sets, so the answers of all of them are read and joined. The
  // list to match has one entry, so a second essay would fail too.
  const sets = await school.collection('testing/testing_s37/placementTest');
  const essays = sets.map(({ id }) => school.collection(`testing/testing_s37/placementTest/${id}/writing_answer`));
  expect((await Promise.all(essays)).flat()).toMatchObject([
    { fields: { studentAnswer: { file: [{ name: 'page.svg' }] } } },
  ]);
});

test('a part that ran out while the app was closed is handed in, and the next one can be started', async ({
  page,
  school,
}) => {
  await begin(page, 'S38');
  await page.getByRole('radio', { name: 'ត្រូវ' }).first().click();
  const reading = 'testing/testing_s38/placementTest/dez_khmer_reading/questions';
  // A function, because it is read three ways over time: polled until the answer is stored, and
  // once more after the part was handed in. Questions without an answer are left out.
  const answers = async () => (await school.collection(reading)).filter(({ fields }) => fields.studentAnswer);
  await expect.poll(answers).toHaveLength(1);
  // Takes the app off the page, so that it can't react or write while the start time is being
  // changed.
  await page.goto('about:blank');
  const profile = await school.document('students/applicant_s38');
  // With its start 31 minutes back, the part is already over when the app opens again. The spreads
  // leave the rest of the profile and of the test as they were.
  const placementTest = { ...(profile.placementTest as object), startDate: time(Date.now() - minutes(31)) };
  await school.put({ 'students/applicant_s38': { ...profile, placementTest } });

  // On a slow line, the form may be open before the test is found.
  await school.faults({ readDelayMs: 800 });
  await page.goto('/');
  await expect(tab(page, 'Home')).toBeVisible();
  await openRoute(page, 'TESTING');
  await expect(page.getByText('You have remaining placement test that have not completed yet.')).toBeVisible();
  await school.faults({ readDelayMs: 0 });
  await ok(page);
  await button(page, 'Start Placement Test').click();
  // The next part has a full time of its own. Either 30:00 or 29 minutes and some seconds will do,
  // depending on whether a second has passed.
  await expect(page.getByRole('timer')).toHaveText(/^(30:00|29:)/);
  expect(await school.document('testing/testing_s38')).toMatchObject({ subject_type: { key: 2 }, used: true });
  // The answer given before the app was closed is still there, and handing in added none.
  expect(await answers()).toHaveLength(1);
});

test('who leaves a test between two parts finds the way to the next one in the classroom', async ({ page }) => {
  await begin(page, 'S38');
  await button(page, 'SUBMIT').click();
  await ok(page);
  // The first part is handed in and the next can be started, but the applicant leaves instead.
  await expect(button(page, 'Start Placement Test')).toBeEnabled();
  await page.goBack();
  // The note about waiting belongs to a finished test, and here one part is still to come.
  await expect(page.getByText('Please wait for the examiner to contact you')).toHaveCount(0);
  await button(page, 'Take Testing Exam').click();
  await button(page, 'Start Placement Test').click();
  await expect(page.getByRole('timer')).toBeVisible();
});

test('a test that waits holds nobody: they get to their classroom, find it again there, and can sign out', async ({
  page,
  school,
}) => {
  const [profile, waiting] = [
    await school.document('students/student_1001'),
    await school.document('testing/testing_s37'),
  ];
  // Gives a student who already has a classroom a waiting test, copied from an applicant's.
  // Profile and test have to name each other: `recent_test_key` leads to the test, and
  // `student.key` leads back.
  await school.put({
    'students/student_1001': { ...profile, recent_test_key: 'testing_1001' },
    'testing/testing_1001': { ...waiting, key: 'testing_1001', student: { key: 'student_1001' } },
  });
  await page.goto('/');
  // Both use the same page in turn, so the second sign-in also shows that the first person got out
  // properly.
  for (const [id, password] of [
    ['1001', 'classroom'],
    ['S37', PASSWORD],
  ] as const) {
    await signIn(page, 'STUDENT', id, password);
    await expect(button(page, 'Start Placement Test')).toBeVisible();
    await button(page, 'Back').click();
    // Going away and coming back must not open the test again by itself, or the button for it
    // below would be out of reach.
    await tab(page, 'Home').click();
    await tab(page, 'Account').click();
    await button(page, 'Take Testing Exam').click();
    await expect(button(page, 'Start Placement Test')).toBeVisible();
    await button(page, 'Back').click();
    await signOut(page);
  }
});
