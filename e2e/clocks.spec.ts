/*
 * Checks that exams, check-ins, comments and handed-in work come out right on a slow line, without
 * a line, and on a device whose clock is a day off. The line and the clock are set on the browser
 * context before its page loads the app. What was stored is then read from the school and its
 * times are compared with the clock of the test process, which `setClock` on the page's context
 * leaves alone.
 */
import type { Page } from '@playwright/test';
import { attach, ENGLISH, MATHS, openClass, openClasswork, openGroupWork, openSheet } from './classroom';
import { anotherDevice, button, expect, lineOf, minutes, rememberAccount, setClock, test, time } from './school';

const STUDENT = 'student_1001';
const CLASS = 'academic_year/school_year_12/schedules/class_math_8a';
const atSchool = { geolocation: { latitude: 11.55, longitude: 104.92 }, permissions: ['geolocation'] };
test.use(atSchool);

/** Checks that something was stored a moment ago, by the school's clock. */
const expectNow = (stored: unknown) =>
  expect(Math.abs((stored as { $time: number }).$time - Date.now())).toBeLessThan(minutes(3));

const back = (page: Page) => button(page, 'Back').last().click();

test.describe('on a line that takes more than a second each way', () => {
  const WAY = 1200;
  // Triples the timeout of the tests in this group, as each request here waits on the line.
  test.slow();

  test('an exam starts, and ends when its time is over', async ({ context, page, school }) => {
    await lineOf(context, WAY);
    await rememberAccount(context, school, STUDENT);
    await openClasswork(page, MATHS, /Chapter test/);
    await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
    await button(page, 'Start').click();
    await expect(page.getByText('1/4 Section')).toBeVisible();
    // Accepts 30:00 or 29:50 to 29:59, so the slow line may cost the student no more than ten
    // seconds of the exam.
    await expect(page.getByRole('timer')).toHaveText(/^(30:00|29:5)/);

    const student = await school.document(`students/${STUDENT}`);
    // Puts the start 29.5 minutes back, which leaves half a minute of the 30. After the reload the
    // exam must end by itself, and the 60 seconds allowed below cover that rest and the loading.
    const classwork = { ...(student.classwork as object), startDate: time(Date.now() - minutes(29.5)) };
    await school.put({ [`students/${STUDENT}`]: { ...student, classwork } });
    await page.reload();
    await expect(page.getByText('Thank you for your efforts!')).toBeVisible({ timeout: 60_000 });
  });

  test('a lecturer opens a session, and a student checks in', async ({ browser, context, page, school }) => {
    await lineOf(context, WAY);
    await openSheet(context, page, school);
    await button(page, 'Present').click();
    await expect(page.getByText('Success created attendance')).toBeVisible();
    await button(page, 'OK').click();

    const device = await anotherDevice(browser);
    await lineOf(device, WAY);
    await device.grantPermissions(atSchool.permissions);
    await device.setGeolocation(atSchool.geolocation);
    await rememberAccount(device, school, STUDENT);
    const student = await device.newPage();
    await openClass(student, ENGLISH);
    await button(student, 'Check').click();
    await button(page, 'Check Attendance').click();
    await expect(page.getByText('Pending 7')).toBeVisible();
    await device.close();
  });
});

// Two clocks, each with and without a line, make four tests. A day is 1440 minutes, far beyond the
// three that `expectNow` allows.
for (const [clock, off] of [
  ['ahead', minutes(24 * 60)],
  ['behind', -minutes(24 * 60)],
] as const) {
  for (const isOnline of [true, false]) {
    test(`with a clock that is a day ${clock} and ${isOnline ? 'a' : 'no'} line, a student checks in, comments, and hands in on the last day`, async ({
      context,
      page,
      school,
    }) => {
      await setClock(context, off);
      const line = await lineOf(context);
      await rememberAccount(context, school, STUDENT);
      // The work and the discussion are visited while the line is still up, because without it the
      // app can show only what it has already read.
      await openGroupWork(page);
      await expect(page.getByRole('button', { name: /^Your Work/ })).toBeVisible();
      await back(page);
      await page.getByRole('tab', { name: 'Discussion' }).click();
      await page.getByText('Team Romduol needs one').click();
      await expect(page.getByPlaceholder('Write a comment...')).toBeVisible();
      if (!isOnline) await line.cut();

      await page.getByPlaceholder('Write a comment...').fill('By which clock?');
      await button(page, 'Send').click();
      await expect(page.getByText('By which clock?', { exact: true })).toBeVisible();
      await back(page);
      await page.getByRole('tab').first().click();
      await button(page, 'Check').click();
      // The button has to go even without a line, so the app can't wait for the school's answer
      // here.
      await expect(button(page, 'Check')).toHaveCount(0);

      await page.getByText('Group', { exact: true }).click();
      await page.getByRole('button', { name: /How tall is our school/ }).click();
      await page.getByRole('button', { name: /^Your Work/ }).click();
      await attach(page, 'plan.pdf');
      await button(page, 'Submit').click();
      // Without a line the work is kept on the device, and the student must be told so instead of
      // reading that it was submitted.
      await expect(page.getByRole('button', { name: /^Your Work/ })).toContainText(
        isOnline ? 'Submitted' : 'not sent yet',
      );
      // From here on, what was done without a line can reach the school, at a moment the test
      // doesn't know. That is why the checks below poll.
      await line.mend();

      const work = `students/${STUDENT}/student_work/class_math_8a/classwork/assigned_work_math_8a_05`;
      await expect.poll(async () => (await school.document(work)).attachFile).toMatchObject([{ name: 'plan.pdf' }]);
      const own = `students/${STUDENT}/schedules/class_math_8a/attendance`;
      const mark = () => school.document(`${own}/attendance_math_8a_now_${STUDENT}`);
      await expect.poll(async () => (await mark()).checkInDate).toBeTruthy();
      // Had the device's own time been stored, it would be off by a whole day.
      expectNow((await mark()).checkInDate);
      const comments = async () => {
        const posts = await school.collection(`${CLASS}/discussion`);
        // Comments lie under their posts, so those of all posts are gathered before looking for
        // the text.
        const talks = await Promise.all(posts.map(({ id }) => school.collection(`${CLASS}/discussion/${id}/comments`)));
        return talks.flat().filter(({ fields }) => fields.comment === 'By which clock?');
      };
      // Exactly one is expected: a comment sent again once the line is back would make two.
      await expect.poll(comments).toHaveLength(1);
      expectNow((await comments())[0]?.fields.created_date);
    });
  }
}
