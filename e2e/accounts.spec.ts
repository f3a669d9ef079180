/*
 * Takes guests, students, parents and lecturers through signing in, registering and signing out,
 * and compares what the page shows with what the school and the browser have stored. The tests
 * work through the visible fields and buttons, and use `school` to read and plant documents, to
 * slow down reads and to let writes fail. `signIn` needs a device without an account, so a test
 * that changes persons signs out with "Yes" before it. Where something is stored apart from what
 * the page shows, the test polls for it.
 */
import type { Page } from '@playwright/test';
import { accountTypes as types, keptTexts, signIn, signOut } from './accounts';
import { MATHS, openClass } from './classroom';
import { button, expect, expectTab, openRoute, rememberAccount, type School, tab, test, time } from './school';

/** Checks the text of the alert and closes it. */
async function expectAlert(page: Page, title: string, text = '') {
  const alert = page.getByRole('dialog');
  await expect(alert).toContainText(title);
  await expect(alert).toContainText(text);
  await alert.getByRole('button', { name: 'OK' }).click();
  // Waits until the alert is gone. The same refusal may come twice in a row, and the next check
  // could otherwise be met by the old alert.
  await expect(alert).toHaveCount(0);
}

test('a guest finds the school and its three kinds of account', async ({ page }) => {
  await page.goto('/');
  await tab(page, 'Account').click();
  await expect(page.getByRole('heading', { name: 'Larimond School' })).toBeVisible();
  // The labels of the three kinds begin with the same Khmer word, which sets them apart from other
  // buttons. A list given to `toHaveText` also checks their number and order.
  const choices = page.getByRole('button').filter({ hasText: /^គណនី/ });
  await expect(choices).toHaveText([types.INSTRUCTOR, types.PARENT, types.STUDENT]);
});

test('a student signs in: first wrong, then right', async ({ page, school }) => {
  // A function, so that the document is read anew at each check.
  const student = () => school.document('students/student_1001');
  const refusal = ['Student Account', 'Invalid account and password. Try again!'] as const;
  await page.goto('/');
  await signIn(page, 'STUDENT', '', '');
  await expectAlert(page, ...refusal);
  await expect(page.getByPlaceholder('Student ID')).toBeFocused();

  // The space after the number stays in the field until the end, since later just the password is
  // typed again. The sign-in that works thus also shows that such a space does no harm.
  await page.getByPlaceholder('Student ID').fill('1001 ');
  await page.getByPlaceholder('Password').fill('homework');
  await button(page, 'Sign In').click();
  await expectAlert(page, ...refusal);
  // A refused sign-in must not enter this device in the student's document.
  expect(await student()).not.toHaveProperty('deviceUser');

  await page.getByPlaceholder('Password').fill('classroom');
  await button(page, 'Sign In').click();
  await expectTab(page, 'Account');
  await expect(page.getByRole('heading', { name: 'Sovann Rithy' })).toBeVisible();
  // Going forward in the history must not lead away from the profile that the sign-in has opened.
  await page.goForward();
  await expect(page.getByRole('heading', { name: 'Sovann Rithy' })).toBeVisible();
  // The device is entered in the school's document independently of the heading, so this is
  // polled. The id and the time differ from run to run, and just their form is checked: twenty
  // word characters and a number.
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
  // The message goes to a topic and not to this page, so it is seen here only if the page listens
  // to the topic of the student who has signed in.
  await school.push({ topic: 'student_1001', data: { title: 'Well done', body: 'Your homework is marked.' } });
  await expect(page.getByText('Your homework is marked.')).toBeVisible();
});

test('a lecturer who has signed in is called by name', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'INSTRUCTOR', 'T002');
  await expect(page.getByRole('heading', { name: 'Prak Sophorn' })).toBeVisible();
});

test('who cancels a slow sign-in stays a guest, whatever page they have gone on to', async ({ page, school }) => {
  await page.goto('/');
  await expectTab(page, 'Home');
  // Gives undefined if no account is stored: the text 'null' is parsed to null, and `?.` stops
  // there.
  const account = () => page.evaluate(() => JSON.parse(localStorage.getItem('LOCAL_CLOUD_USER') ?? 'null')?.uid);
  const guest = await account();
  // Slow reads leave three seconds in which the account has changed already but the sign-in is not
  // complete, which is when Cancel has something to undo.
  await school.faults({ readDelayMs: 3000 });
  await signIn(page, 'STUDENT', '1001');
  // Without this wait, Cancel could be pressed before the account has changed, and the test would
  // miss the harder case.
  await expect.poll(account).toBe('student_1001');
  await button(page, 'Cancel').click();
  await tab(page, 'More').click();
  await button(page, 'Register guardian account').click();
  await page.getByLabel('Last name').fill('Alpha');
  await expect.poll(account).toBe(guest);
  // Longer than the delay of 3000 ms, so a read that was under way at the Cancel has arrived by
  // now. If it still had an effect, the student would be back or the form would be gone.
  await page.waitForTimeout(3500);
  expect([await account(), await school.presence('student_1001')]).toEqual([guest, {}]);
  await expect(page.getByLabel('Last name')).toHaveValue('Alpha');
});

test('an exam that is running opens after the sign-in, and the way on from it leads to the classroom', async ({
  page,
  school,
}) => {
  const path = 'students/student_1001';
  const run = async (classworkKey: string) => {
    // The exam starts at the present moment, so it is running when the student signs in. The other
    // fields of the document are read and put back with it.
    const classwork = { startDate: time(Date.now()), urlExam: 'exam', classworkKey };
    await school.put({ [path]: { ...(await school.document(path)), classwork } });
  };
  await run('assigned_work_math_8a_03');
  await page.goto('/');
  await signIn(page, 'STUDENT', '1001');
  await expect(page.getByText('1/5 Question')).toBeVisible();
  await button(page, 'Submit').click();
  await button(page, 'OK').click();
  await button(page, 'Done').click();
  await expectTab(page, 'Account');
  await expect(page.getByText('Oum Veasna')).toBeVisible();

  // The document now points to a work that can't be opened. The sign-in must still lead to the
  // classroom and not get stuck on the exam.
  await run('a work that is gone');
  // Forgets the account without a sign-out, so that the next start is that of a guest and `signIn`
  // finds the kinds of account.
  await page.evaluate(() => localStorage.clear());
  await page.goto('/');
  await signIn(page, 'STUDENT', '1001');
  await expect(page.getByText('Oum Veasna')).toBeVisible();
});

async function fillGuardian(page: Page, phone: string) {
  await tab(page, 'More').click();
  await button(page, 'Register guardian account').click();
  await page.getByLabel('Last name').fill('Alpha');
  // The space at the end is deliberate: the name is expected without it, both in the heading and
  // in the school's document.
  await page.getByLabel('First name').fill('Beta ');
  // The campus has no label of its own here and is found by the word it shows while nothing is
  // chosen. The click fails if more than one button carries that word.
  await page.getByRole('button', { name: 'Required' }).click();
  await page.getByRole('button', { name: 'Jasmine Campus' }).click();
  await page.getByPlaceholder('010 123456').fill(phone);
  await button(page, 'Next').click();
}

async function fillPassword(page: Page, password = 'classroom') {
  await page.getByPlaceholder('Enter password').fill(password);
  await page.getByPlaceholder('Enter confirm password').fill(password);
}

/** Fills in everything, but does not press the button that creates the account. */
async function fillRegistration(page: Page, phone: string) {
  await fillGuardian(page, phone);
  await fillPassword(page);
}

/**
 * Looks for the number as the school stores it, with a leading zero and without spaces. Gives
 * undefined if there is no such parent.
 */
const parentWith = async (school: School, phone: string) =>
  (await school.collection('parents')).find(({ fields }) => fields.phone === phone);

test('a guardian registers, and signs in again with the phone number, however it is written', async ({
  page,
  school,
}) => {
  await page.goto('/');
  await fillRegistration(page, '12 777 888');
  // Enter in the last field does the work of the button.
  await page.keyboard.press('Enter');
  await expectTab(page, 'Account');
  await expect(page.getByRole('heading', { name: 'Alpha Beta' })).toBeVisible();
  // The number was typed as "12 777 888" and is stored as "012777888". The names are stored in
  // capitals, while the heading shows them as they were typed.
  expect((await parentWith(school, '012777888'))?.fields).toMatchObject({
    first_name: 'BETA',
    last_name: 'ALPHA',
    childrenCampus: ['campus_jasmine'],
    children: [],
  });

  // Five spellings of one number: without the zero, with the country code in its place, as stored,
  // and two in Khmer digits. For example, "+855 12777888" has to find the parent stored under
  // "012777888".
  for (const number of ['12 777 888', '+855 12777888', '012777888', '០១២ ៧៧៧ ៨៨៨', '+៨៥៥ ១២៧៧៧៨៨៨']) {
    await signOut(page, 'Yes');
    await signIn(page, 'PARENT', number);
    await expect(page.getByRole('heading', { name: 'Alpha Beta' })).toBeVisible();
  }
});

test('a student who registers a guardian hears first what would be lost, and stays if the password is too short', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await openClass(page, MATHS);
  await page.getByRole('tab', { name: 'People' }).click();
  await page.getByRole('button', { name: 'Tep Makara' }).click();
  // Nine is more than needed to make the message fail. What is left of it is taken back after the
  // alert, or later writes would fail too.
  await school.faults({ failWrites: 9 });
  await page.getByPlaceholder('Write message...').fill('Football at four?');
  await page.keyboard.press('Enter');
  await expectAlert(page, 'Send failed');
  await school.faults({ failWrites: 0 });
  await page.goto('/');
  await fillGuardian(page, '012777666');
  // The warning quotes the message that was not sent, because it would be lost with the student's
  // account.
  await expect(page.getByRole('dialog')).toContainText('Football at four?');
  await button(page, 'OK').click();
  // Five characters, one fewer than the least that is accepted.
  await fillPassword(page, '12345');
  await button(page, 'Create an account').click();
  await expectAlert(page, 'Password must be at least 6 characters long');
  // The password has to be checked before the student is signed out. If the order were turned
  // round, the student would be offline here without having got a new account.
  expect((await school.presence('student_1001')).status).toBe('online');
});

test('a registration that the school refused once works at the second press', async ({ page, school }) => {
  await page.goto('/');
  await fillRegistration(page, '012777999');
  // Just one write fails, so the second press meets a school that works again.
  await school.faults({ failWrites: 1 });
  await button(page, 'Create an account').click();
  await expectAlert(page, 'Please try again or contact for support.');
  // The failed try must leave no parent behind, or the second press might meet a number that is
  // taken.
  expect(await parentWith(school, '012777999')).toBeUndefined();
  // Nothing is typed again, so the form must have kept its content after the alert.
  await button(page, 'Create an account').click();
  await expect(page.getByRole('heading', { name: 'Alpha Beta' })).toBeVisible();
  expect(await parentWith(school, '012777999')).toBeDefined();
});

test('who signs out leaves nothing on the device but its language and its guest', async ({ page, school }) => {
  const keys = () => page.evaluate(() => Object.keys(localStorage));
  const account = () => page.evaluate(() => JSON.parse(localStorage.getItem('LOCAL_CLOUD_USER') ?? 'null')?.uid);
  // These must be there after the sign-in. Otherwise their absence after the sign-out would prove
  // nothing.
  const ofPerson = ['@storage_trevolk_classroom_account', 'ADMISSION', '@storage_trx_classroom_login_type'];
  await page.goto('/');
  await tab(page, 'More').click();
  await button(page, 'Change Languages').click();
  await page.getByRole('dialog').getByRole('button', { name: 'English' }).click();
  await expectTab(page, 'Home');
  // Taken before the sign-in, to see later that the same guest comes back and not a new one. The
  // count of one anonymous account at the end checks this on the school's side.
  const guest = await account();
  await signIn(page, 'STUDENT', '1001');
  await expect(page.getByRole('heading', { name: 'Sovann Rithy' })).toBeVisible();
  await expect.poll(keys).toEqual(expect.arrayContaining(ofPerson));

  // With "No" the student must stay signed in.
  await signOut(page, 'No');
  await tab(page, 'Account').click();
  await expect(page.getByRole('heading', { name: 'Sovann Rithy' })).toBeVisible();

  await signOut(page, 'Yes');
  await expect.poll(account).toBe(guest);
  for (const key of ofPerson) expect(await keys()).not.toContain(key);
  expect(await keys()).toContain('TREVOLK_CLOUD_LANGUAGE');
  await tab(page, 'Account').click();
  await expect(button(page, types.STUDENT)).toBeVisible();
  expect(await school.collection('anonymous')).toHaveLength(1);
  // The history still holds pages of the student, and going back must not show them.
  await page.goBack();
  await expect(page.getByText('Sovann Rithy')).toHaveCount(0);
});

test('three people share a tablet, and nobody finds anything of the one before', async ({ page }) => {
  await page.goto('/');
  for (const [type, id, name] of [
    ['STUDENT', '1001', 'Sovann Rithy'],
    ['PARENT', '012000101', 'Kong Sreypov'],
    ['INSTRUCTOR', 'T001', 'Oum Veasna'],
  ] as const) {
    // The name may stand in several places, some of them on pages that are hidden. One visible
    // place is enough.
    const isShown = () => expect(page.getByText(name).filter({ visible: true }).first()).toBeVisible();
    await signIn(page, type, id);
    await isShown();
    if (type === 'STUDENT') {
      // Playing a sound puts a file into the browser's storage, so the check for `cache/` after
      // the sign-out has something to find if clearing fails.
      await openRoute(page, 'GALLERY');
      await button(page, 'Players').click();
      await expect.poll(() => keptTexts(page)).toContain('cache/sounds/');
    }
    await page.reload();
    await tab(page, 'Account').click();
    await isShown();

    await signOut(page, 'Yes');
    await tab(page, 'Account').click();
    await expect(button(page, types[type])).toBeVisible();
    // Waits until an account with an id of 28 characters is stored, which tells the guest from a
    // short id such as "student_1001". `\W+` also matches the backslashes before the quotes, since
    // `keptTexts` turns texts that are JSON already into JSON once more.
    await expect.poll(() => keptTexts(page)).toMatch(/"uid\W+\w{28}\W/);
    // Looks for the cache, the name, the id and any admission in one go. For the first person the
    // pattern is `cache/|Sovann Rithy|1001|admission_`.
    expect(await keptTexts(page)).not.toMatch(new RegExp(`cache/|${name}|${id}|admission_`));
    await page.reload();
    await expectTab(page, 'Home');
  }
});

test('a new school year is there at the next start', async ({ page, context, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await page.goto('/');
  await tab(page, 'Account').click();
  await expect(page.getByRole('button', { name: MATHS })).toBeVisible();

  const profile = await school.document('students/student_1001');
  const old = profile.program_academic as object;
  // The new class copies the old one, so that it is complete and differs just in its key, year and
  // subject.
  const maths = await school.document('institute_training_level_batch/batch_8a/schedules/class_math_8a');
  const academicYear = { key: 'school_year_13', name: '13th School Year' };
  const program_academic = { ...old, key: 'grade_9', admissionKey: 'admission_grade_9', name: 'Grade 9' };
  const chemistry = { name: 'គីមីវិទ្យា', name_en: 'Chemistry' };
  // These documents refer to each other and have to change together. The program's key `grade_9`
  // is also the field of the student that holds the class 9A, `admissionKey` names the admission,
  // and `batch_9a` is part of the path to the timetable.
  await school.put({
    'students/student_1001': { ...profile, program_academic, grade_9: { key: 'batch_9a', name: '9A' } },
    'academics_major_admission/admission_grade_9': {
      student: { key: 'student_1001' },
      program_academic,
      academicYear,
      batchKey: 'batch_9a',
    },
    'institute_training_level_batch/batch_9a/schedules/class_chemistry': {
      ...maths,
      key: 'class_chemistry',
      academicYear,
      schedule_subject: { subject: chemistry },
    },
  });
  // The student stays signed in. The app has to fetch the new year by itself, although the old one
  // was shown just before.
  await page.reload();
  await tab(page, 'Account').click();
  await expect(page.getByRole('button', { name: chemistry.name })).toBeVisible();
  await expect(page.getByRole('button', { name: MATHS })).toHaveCount(0);
});

test('a second tab of the browser follows whoever signs out and in', async ({ page, context }) => {
  // Both tabs belong to one context and so share their storage, which is how one can learn of the
  // other's sign-in.
  const second = await context.newPage();
  const expectName = (tab: Page, name: string) => expect(tab.getByRole('heading', { name })).toBeVisible();
  /** Each start opens the first tab. */
  const expectNewStart = () => expectTab(second, 'Home');
  await page.goto('/');
  await second.goto('/');
  for (const [id, name] of [
    ['1001', 'Sovann Rithy'],
    ['1002', 'Keo Sreymom'],
  ] as const) {
    // Leaves the first tab of the app on purpose. Only then does being on Home again show that
    // this browser tab has started anew.
    await tab(second, 'Account').click();
    await page.bringToFront();
    await signIn(page, 'STUDENT', id);
    await expectNewStart();
    await second.bringToFront();
    await tab(second, 'Account').click();
    await expectName(second, name);

    await page.bringToFront();
    await expectName(page, name);
    await signOut(page, 'Yes');
    // The second tab was on Account until now, so Home again proves a new start.
    await expectNewStart();
    await second.bringToFront();
    await tab(second, 'Account').click();
    await expect(button(second, types.STUDENT)).toBeVisible();
  }
});
