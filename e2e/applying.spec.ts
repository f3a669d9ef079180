/*
 * Fills in the form for the placement test as a guest or a parent and checks what the school then
 * holds: the registration, the student and the counter that serial numbers come from. `fillIn`
 * opens the form and `register` sends it, so a test can change a field or break something in
 * between. The counter is read along with the registrations, because a try that fails must not use
 * up a number.
 */
import type { Page } from '@playwright/test';
import { strings } from '../app/foundation/translator';
import { keptTexts, signIn, signOut } from './accounts';
import {
  anotherDevice,
  button,
  expect,
  lineOf,
  openRoute,
  rememberAccount,
  type School,
  tab,
  test,
  time,
} from './school';

/**
 * The names are in small letters, while the registration is looked up as "SOK DARA", so the form
 * has to turn them into capitals.
 */
const sok = { khLast: 'សុខ', khFirst: 'តារា', last: 'sok', first: 'dara' };

async function pick(page: Page, row: string, choice: string) {
  await page.getByRole('button', { name: row }).click();
  // More than one button may carry the name of the choice, and the last of them is taken.
  await page.getByRole('button', { name: choice }).last().click();
}

/** Fills in the form, but does not send it. */
async function fillIn(page: Page, { khLast, khFirst, last, first } = sok) {
  await openRoute(page, 'TESTING');
  await page.getByLabel('Last Name (Khmer)').fill(khLast);
  await page.getByLabel('First Name (Khmer)').fill(khFirst);
  // Without `exact`, this would also match the label "Last Name (Khmer)", and the locator would be
  // ambiguous.
  await page.getByLabel('Last Name', { exact: true }).fill(last);
  await page.getByLabel('First Name', { exact: true }).fill(first);
  await page.getByPlaceholder('010 123456').fill('123456789');
  await pick(page, 'Campus Required', 'Jasmine Campus');
  await pick(page, 'Program Required', 'General English (GEP)');
  // With this program there is no level to choose. The check also waits until the form has
  // followed the choice.
  await expect(page.getByRole('button', { name: /^Level/ })).toHaveCount(0);
  await pick(page, 'Shift Required', 'Morning');
}

const register = (page: Page) => button(page, 'Register now').click();

const counter = async (school: School) => (await school.document('testing_options/general')).serial_number;
const registered = async (school: School) =>
  (await school.collection('testing')).filter(({ fields }) => fields.full_name === 'SOK DARA');

/** The page on which an applicant waits for the test. */
const expectInfo = (page: Page) => expect(page).toHaveURL(/PLACE_MENT_TEST_INFO/);

test('a guest applies, and the same person not a second time within two years', async ({ browser, page, school }) => {
  await page.goto('/');
  // The app must have started before a route can be opened.
  await tab(page, 'More').waitFor();
  await openRoute(page, 'TESTING');
  await register(page);
  await expect(page.getByRole('dialog')).toContainText('Kestavin School');
  await expect(page.getByRole('dialog')).toContainText('Please fill in all your information.');
  await button(page, 'OK').click();
  await expect(page.getByText('Enter Khmer Last Name')).toBeVisible();
  await fillIn(page);
  // A wrong number is out of sight by then, and the page returns to it.
  const phone = page.getByPlaceholder('010 123456');
  // Seven digits are refused, while the nine typed afterwards are accepted.
  await phone.fill('1234567');
  await register(page);
  await expect(page.getByRole('dialog')).toContainText('Please enter your phone number properly.');
  await button(page, 'OK').click();
  await expect(phone).toBeFocused();
  await phone.fill('123456789');
  await register(page);
  await expectInfo(page);

  const [found] = await registered(school);
  // The counter stood at 40, so this registration is S41. The number typed as "123456789" gets a
  // leading zero here, while the student's document keeps it as typed.
  expect(found?.fields).toMatchObject({
    serial_id: 'S41',
    mobile_phone: '0123456789',
    price: 5,
    subject_type: null,
    unique_code: 'darasok1262278800000male',
  });
  // The student is split off for its key. Both parts are put together again below, when the
  // registration is stored with an older date.
  const { student, ...registration } = found?.fields as { student: { key: string } };
  expect(await school.document(`students/${student.key}`)).toMatchObject({
    recent_test_key: found?.id,
    mobile_phone: '123456789',
  });
  expect(await counter(school)).toBe(41);

  const expectApplicant = async () => {
    await page.reload();
    await tab(page, 'More').click();
    await expect(page.getByText('SOK DARA')).toBeVisible();
  };
  await expectApplicant();
  // As if the app had been closed before it heard that the registration had arrived.
  await page.evaluate(() => {
    // Removes the app's own notes but leaves the account, so the school can still tell whose
    // registration it is. `Object.keys` gives a list of its own, so removing entries during the
    // loop skips none.
    for (const key of Object.keys(localStorage)) if (key.startsWith('@storage')) localStorage.removeItem(key);
  });
  await expectApplicant();

  // A new device knows nothing of the first registration, so the refusal has to come from what the
  // school has stored.
  const other = await (await anotherDevice(browser)).newPage();
  await other.goto('/');
  await tab(other, 'More').waitFor();
  // Other capitals than before: "Sok Dara" must still count as the same person as "sok dara".
  await fillIn(other, { ...sok, last: 'Sok', first: 'Dara' });
  await register(other);
  await expect(other.getByRole('dialog')).toContainText('You have already registered placement test.');
  await button(other, 'OK').click();
  await expect(other.getByLabel('Last Name', { exact: true })).toHaveValue('Sok');
  expect(await counter(school)).toBe(41);

  const ago = new Date();
  // Two years and one day ago, just past the limit: from 10 May 2024 it would be 9 May 2022. On
  // the first of a month the day becomes 0, which `Date` takes as the last day of the month
  // before.
  ago.setFullYear(ago.getFullYear() - 2, ago.getMonth(), ago.getDate() - 1);
  await school.put({ [`testing/${found?.id}`]: { student, ...registration, create_date: time(ago.getTime()) } });
  // The form on the other device is still filled in, so pressing again is enough.
  await register(other);
  await expectInfo(other);
  expect(await counter(school)).toBe(42);
});

test('a registration that the school refuses is told, and goes through at the next press', async ({ page, school }) => {
  await page.goto('/');
  await tab(page, 'More').waitFor();
  await fillIn(page);
  await school.faults({ failWrites: 1 });
  await register(page);
  await expect(page.getByRole('dialog')).toContainText('Please try again or contact for support.');
  expect(await registered(school)).toEqual([]);
  // Registration and counter have to be stored together or not at all. The next press therefore
  // gets S41 and not S42.
  expect(await counter(school)).toBe(40);
  await button(page, 'OK').click();
  await register(page);
  await expectInfo(page);
  expect((await registered(school)).map(({ fields }) => fields.serial_id)).toEqual(['S41']);
});

test('the test opens by itself when the line breaks right after the school has stored the registration', async ({
  context,
  page,
  school,
}) => {
  const line = await lineOf(context);
  await page.goto('/');
  await tab(page, 'More').waitFor();
  await fillIn(page);
  // The school stores the registration, but the page doesn't hear of it. From here it can't tell
  // this from a registration that never arrived.
  line.cutAfterWrite('testing/');
  await register(page);
  await expectInfo(page);
  // Trying again must not store the same registration twice.
  expect(await registered(school)).toHaveLength(1);
  await line.mend();
  // Nobody presses anything after the line is mended: the page has to find the registration
  // itself.
  await expect(button(page, 'Start Placement Test')).toBeVisible();
});

test("a parent registers a child on the family's phone, and nothing of one is left to the next", async ({
  browser,
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await tab(page, strings('account')).last().click();
  await expect(page.getByText('Sovann Rachana').last()).toBeVisible();
  await fillIn(page);
  await register(page);
  await expect(button(page, 'Start Placement Test')).toBeVisible();
  await button(page, 'Back').click();
  await openRoute(page, 'CLASSROOM_TAB');
  await expect(page.getByText('Testing Center')).toBeVisible();
  // The registration puts the child's account in the place of the parent's, so the family's names
  // must be gone from the page and, below, from the storage.
  await expect(page.getByText('Sovann')).toHaveCount(0);
  expect(await keptTexts(page)).not.toMatch(/parent_1|Rachana|012000101/);

  await signOut(page);
  await signIn(page, 'STUDENT', '1001');
  await expect(page.getByText('Sovann Rithy').filter({ visible: true })).toBeVisible();
  expect(await keptTexts(page)).not.toMatch(/SOK DARA|S41/);

  const other = await (await anotherDevice(browser)).newPage();
  await other.goto('/');
  // The applicant signs in as a student, with the serial number S41 in small letters and the phone
  // number from the form as password.
  await signIn(other, 'STUDENT', 's41', '123456789');
  await expectInfo(other);
});
