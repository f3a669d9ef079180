/*
 * Follows students and a parent into a class and checks what they see there, what they can do and
 * what is stored of it. The tests choose an account first, since the app starts with it, and then
 * go through the Account tab to the subject. Changes made by the school are written while pages
 * are open, and changes made by a person are read back from the school's documents.
 */
import { ENGLISH, glance, MATHS, openClass, openChild } from './classroom';
import { anotherDevice, button, expect, minutes, rememberAccount, tab, test, time } from './school';

/**
 * For example, `inClass('class_math_8a', 'audit_trail')` gives
 * 'academic_year/school_year_12/schedules/class_math_8a/audit_trail'.
 */
const inClass = (key: string, ...path: string[]) => ['academic_year/school_year_12/schedules', key, ...path].join('/');

test('two students see the session that their teacher opens, and one checks in', async ({
  browser,
  context,
  page: rithy,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  const otherDevice = await anotherDevice(browser);
  await rememberAccount(otherDevice, school, 'student_1002');
  const sreymom = await otherDevice.newPage();
  for (const page of [rithy, sreymom]) {
    await openClass(page, ENGLISH);
    await expect(page.getByRole('heading', { name: 'English', exact: true })).toBeVisible();
    // Both pages are open and without a card before the session is stored, so the card seen later
    // must have come without a reload.
    await expect(page.getByText('Timecard Attendance')).toHaveCount(0);
  }

  const session = inClass('class_english_8a', 'attendance', 'journey');
  const now = Date.now();
  await school.put({
    [session]: {
      key: 'journey',
      scheduleKey: 'class_english_8a',
      sessionKey: 'morning',
      created_at: time(now),
      dateTimeStart: time(now),
      dateTimeExpired: time(now + minutes(20)),
      message: 'Good morning!',
    },
  });
  for (const page of [rithy, sreymom]) {
    await expect(page.getByText('Timecard Attendance')).toBeVisible();
    await expect(page.getByText('Good morning!')).toBeVisible();
    await expect(page.getByText('Student(s): 0')).toBeVisible();
    // The session lasts 20 minutes from `now`, so the timer may have lost up to one minute by the
    // time it is read.
    await expect(page.getByRole('timer')).toHaveText(/^(19:\d\d|20:00)$/);
  }

  await button(rithy, 'Check').dblclick();
  await expect(rithy.getByRole('button', { name: 'Already Check-in' })).toBeDisabled();
  await expect(rithy.getByText(/ \d{4} \d+:\d\d [ap]m$/)).toHaveCount(2);
  for (const page of [rithy, sreymom]) await expect(page.getByText('Student(s): 1')).toBeVisible();
  // The count of students is shared, but the other student's own button must stay usable.
  await expect(button(sreymom, 'Check')).toBeEnabled();

  // These places can hold marks of other sessions, so the key inside `attendanceData` picks out
  // this one. One check-in is stored in three places, and the double press must not leave two in
  // any of them.
  const own = ({ fields }: { fields: Readonly<Record<string, unknown>> }) =>
    (fields.attendanceData as { key?: string }).key === 'journey';
  for (const place of [
    `${session}/students`,
    'academic_year/school_year_12/student_attendance',
    'students/student_1001/schedules/class_english_8a/attendance',
  ]) {
    expect((await school.collection(place)).filter(own), place).toHaveLength(1);
  }
  await otherDevice.close();
});

test('a class shows its lessons page by page', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await openClass(page, MATHS);
  const lessons = button(page, 'Comment');
  await expect(lessons).toHaveCount(5);
  const titles = page.getByRole('heading').filter({ hasText: '·' });
  await expect(titles.first()).toContainText('Review before the test');

  const cdp = await page.context().newCDPSession(page);
  const swipe = { x: 195, y: 600, yDistance: -4000, speed: 6000, gestureSourceType: 'touch' } as const;
  // The negative distance moves the page down, as a finger pushing upwards does. The gesture goes
  // through the DevTools protocol, which Playwright offers for Chromium only.
  await cdp.send('Input.synthesizeScrollGesture', swipe);
  await expect(page.getByText('A kite, a string and a story')).toBeAttached();
  await page.mouse.move(195, 400);
  // One turn of the wheel may end where the list ends so far. The short timeout lets the next turn
  // come soon, until later lessons have been added.
  await expect(async () => {
    await page.mouse.wheel(0, 4000);
    await expect(page.getByText('Squares and square roots')).toBeInViewport({ timeout: 500 });
  }).toPass();

  // This lesson is a PDF, which opens in the reader.
  await page.getByRole('button', { name: /^Pythagoras' theorem/ }).click();
  await expect(page).toHaveURL(/VIEW_LESSON_BOOK$/);
});

test('a class goes on below its fifth lesson in a browser that is never idle', async ({ context, page, school }) => {
  // The replacement never runs its callback, so lessons that waited for an idle moment alone would
  // never appear. It is set before any script of the page runs.
  await context.addInitScript(() => (globalThis.requestIdleCallback = () => 0));
  await rememberAccount(context, school, 'student_1001');
  await openClass(page, MATHS);
  await expect(button(page, 'Comment')).toHaveCount(5);
  await page.mouse.move(195, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 4000);
    await expect(page.getByText('Squares and square roots')).toBeInViewport({ timeout: 500 });
  }).toPass();
});

test('a like shows at once, can be taken back, and stays after a reload', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await openClass(page, MATHS);
  const like = page.getByRole('button', { name: /^Like/ }).first();
  await expect(like).toHaveAttribute('aria-pressed', 'false');
  // The card of the open check-in comes above the lessons, and moves them.
  await expect(button(page, 'Check')).toBeVisible();
  // The first press likes and the second takes it back, so the button ends as it began. The single
  // press after it is the one that must last.
  await like.dblclick();
  await expect(like).toHaveAttribute('aria-pressed', 'false');
  await like.click();
  await expect(like).toHaveAttribute('aria-pressed', 'true');
  const liked = inClass('class_math_8a', 'materials', 'assigned_lesson_math_8a_11', 'liked', 'student_1001');
  // The button changes before the school has the like, so the document is asked for repeatedly.
  await expect.poll(async () => (await school.document(liked)).createdBy).toBe('student_1001');

  // Loads the app anew, so the pressed state can't come from the memory of the earlier page.
  await openClass(page, MATHS);
  await expect(like).toHaveAttribute('aria-pressed', 'true');
});

test('only a visit of a second is noted', async ({ context, page, school }) => {
  const visits = async () => (await school.collection(inClass('class_math_8a', 'audit_trail'))).length;
  const before = await visits();
  await rememberAccount(context, school, 'student_1001');
  // `glance` stops and moves this clock, which therefore has to be installed before the app
  // starts.
  await page.clock.install();
  await page.goto('/');
  await tab(page, 'Account').click();
  await glance(page, button(page, MATHS), button(page, 'Back'));
  // The glance gave the page 300 ms of its own time. This wait is in real time, so that a visit
  // noted late would still be counted.
  await page.waitForTimeout(1500);
  expect(await visits()).toBe(before);

  await button(page, MATHS).click();
  await expect.poll(visits).toBe(before + 1);
});

test('a parent finds the way to a child’s class, and only looks on', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await tab(page, 'Account').click();
  await openChild(page);
  await page.getByRole('button', { name: /^Mathematics/ }).click();
  // The lesson must be there first; on a page still loading, the two checks for nothing below
  // would pass without meaning.
  await expect(page.getByText('Review before the test')).toBeVisible();
  await expect(page.getByText('Timecard Attendance')).toHaveCount(0);
  await expect(page.getByRole('tab', { name: 'People' })).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(page.getByText('Hello! Sovann Rithy')).toBeVisible();
});
