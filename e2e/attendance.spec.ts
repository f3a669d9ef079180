/*
 * Lets a lecturer and students take attendance in real browser pages, and compares what the pages
 * say with what the school's collections hold. Tests prepare or read documents through the
 * `school` fixture, press their way to the class, and count the stored marks afterwards. Where
 * both people are needed at once, the student gets a device of their own, so that two accounts can
 * be signed in side by side. The day of a session is reckoned in Phnom Penh time, whatever zone
 * the browser is in.
 */
import type { Browser, Locator, Page } from '@playwright/test';
import { MATHS, openSheet } from './classroom';
import {
  anotherDevice,
  button,
  expect,
  minutes,
  openRoute,
  rememberAccount,
  type School,
  tab,
  test,
  time,
} from './school';

const ENGLISH_8A = 'academic_year/school_year_12/schedules/class_english_8a';
/**
 * The 'sv' locale writes a date as 2031-03-09, which becomes the number 20310309 without its
 * dashes. The zone is named because the machine that runs the tests may already be on another day.
 */
const today = () => Number(new Date().toLocaleDateString('sv', { timeZone: 'Asia/Phnom_Penh' }).replaceAll('-', ''));
const atSchool = { geolocation: { latitude: 11.55, longitude: 104.92 }, permissions: ['geolocation'] };

/** Opens the English class for a student. Without a place, the device can't find itself. */
async function openStudent(browser: Browser, school: School, place: typeof atSchool.geolocation | null) {
  const device = await anotherDevice(browser);
  // The permission is given even when the place is null, so the page meets a position that can't
  // be found, not a refusal.
  await device.grantPermissions(atSchool.permissions);
  await device.setGeolocation(place);
  await rememberAccount(device, school, 'student_1001');
  const student = await device.newPage();
  await student.goto('/');
  await tab(student, 'Account').click();
  await student
    .getByRole('button', { name: /English|អង់គ្លេស/ })
    .first()
    .click();
  // Only the page is returned, so the caller closes the whole device through `student.context()`.
  return student;
}

/** Now it is another day there than at school. */
const ELSEWHERE = (new Date().getUTCHours() + 7) % 24 < 17 ? 'Etc/GMT+12' : 'Pacific/Kiritimati';

test.describe('a check-in, on a tablet with another time zone,', () => {
  // Etc/GMT+12 lies 19 hours behind the school, so 16:59 there is 21:59 of the day before. From
  // 17:00 on, Kiritimati is 7 hours ahead, which makes it 00:00 of the next day. One of the two
  // therefore differs in date at any hour.
  test.use({ ...atSchool, timezoneId: ELSEWHERE });

  test('opens once, and the lecturer sees who comes and marks the others', async ({
    browser,
    context,
    page,
    school,
  }) => {
    const before = (await school.collection(`${ENGLISH_8A}/attendance`)).length;
    await openSheet(context, page, school);
    await expect(page.getByText('Pending 8')).toBeVisible();
    // Two quick presses must make one session; a second one would break the count of `before + 1`
    // below.
    await button(page, 'Present').dblclick();
    await expect(page.getByText('Success created attendance')).toBeVisible();
    await button(page, 'OK').click();
    const sessions = await school.collection(`${ENGLISH_8A}/attendance`);
    expect(sessions).toHaveLength(before + 1);
    // A key taken from the tablet's own date would be a day off, and this filter would then find
    // nothing.
    expect(sessions.filter(({ fields }) => fields.date_key === today())).toHaveLength(1);

    await button(page, 'Check Attendance').click();
    const student = await openStudent(browser, school, atSchool.geolocation);
    await student.getByRole('button', { name: 'Check', exact: true }).click();
    // The student's mark has to arrive before the lecturer goes on. It is the first check-in, and
    // the Absent given next is the second, hence 'Check-in 2'.
    await expect(page.getByText('Pending 7')).toBeVisible();
    await page.getByRole('button', { name: /Pich Chanthou/ }).click();
    await button(page, 'Absent').click();
    await expect(page.getByText('Check-in 2')).toBeVisible();
    await student.context().close();
  });
});

test('lecturer and student read that their position can’t be found, and try again', async ({
  browser,
  context,
  page,
  school,
}) => {
  // Expects a device without a position. The place is set only after the first failure was read
  // and closed, so the second press has to ask for the position again.
  const tryTwice = async (person: Page, check: Locator, isDone: Locator) => {
    await check.click();
    await expect(person.getByText('Your position could not be found. Please try again.')).toBeVisible();
    await button(person, 'OK').click();
    await person.context().setGeolocation(atSchool.geolocation);
    await check.click();
    await expect(isDone).toBeVisible();
  };
  const settings = 'stores/lrd_school/sys_apps/classroom';
  // The stored settings are spread first, so that only the demand for a location changes.
  await school.put({ [settings]: { ...(await school.document(settings)), attendanceRequireLocation: true } });
  await context.grantPermissions(atSchool.permissions);
  await context.setGeolocation(null);
  await openSheet(context, page, school);
  await tryTwice(page, button(page, 'Present'), page.getByText('Success created attendance'));

  // The student comes second, because the session to check in to is the one the lecturer has just
  // opened.
  const student = await openStudent(browser, school, null);
  await tryTwice(student, button(student, 'Check'), student.getByText('Student(s): 1'));
  await student.context().close();
});

test('while students check in, each mark lands with the student whose name was pressed', async ({
  context,
  page,
  school,
}) => {
  const session = { sessionKey: 'hour_now', termKey: 'school_year_12', scheduleKey: 'class_english_8a' };
  // A stored session serves as the pattern for the new one, so at least one must exist. Its key,
  // date and times are replaced below.
  const sample = (await school.collection(`${ENGLISH_8A}/attendance`))[0]!.fields;
  const [start, end] = [time(Date.now()), time(Date.now() + minutes(30))];
  // Every weekday is set, so the class takes place on whichever day the test runs.
  const days = Object.fromEntries(
    ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'].map((day) => [day, true]),
  );
  // Gives 'Student A' to 'Student X'. With letters no name is the beginning of another, as
  // 'Student 1' would be of 'Student 10', so a pattern made from a name finds one student.
  const names = Array.from({ length: 24 }, (_, index) => `Student ${String.fromCharCode(65 + index)}`);
  await school.put({
    [ENGLISH_8A]: { ...(await school.document(ENGLISH_8A)), sessionItems: [{ key: 'hour_now', days }] },
    [`${ENGLISH_8A}/attendance/open_now`]: {
      ...sample,
      ...session,
      key: 'open_now',
      date_key: today(),
      dateTimeStart: start,
      dateTimeExpired: end,
    },
    ...Object.fromEntries(
      names.flatMap((full_name) => {
        const student = { key: full_name.replace(' ', '_'), full_name, trx_id: full_name };
        return [
          [`institute_training_level_batch/batch_8a/students/${student.key}`, { key: student.key, student }],
          [`students/${student.key}`, student],
        ];
      }),
    ),
  });
  const marks = `${ENGLISH_8A}/attendance/open_now/students`;
  // Writes the mark straight into the collection, without a page for the student. The key must be
  // formed just as in the documents above.
  const checkIn = (full_name: string) => {
    const key = full_name.replace(' ', '_');
    const mark = { key, studentKey: key, full_name, trx_id: full_name, ...session };
    return school.put({ [`${marks}/${key}`]: { ...mark, checkInStatus: { key: 1, name: 'Present', kh: 'វត្តមាន' } } });
  };

  await openSheet(context, page, school);
  const statuses = page.getByRole('dialog', { name: /^Attendance: / });

  // Each time, the lecturer aims at a student just when somebody above checks in.
  for (let round = 0; round < 8; round++) {
    // Round 0 aims at J while A checks in, round 7 at Q while H does. The two ranges don't meet,
    // so nobody is marked twice.
    const aimedAt = page.getByRole('button', { name: new RegExp(names[round + 9]!) });
    await aimedAt.scrollIntoViewIfNeeded();
    // The place is measured before the list changes and pressed by bare coordinates later. A click
    // on the locator would look the row up again and never land on a neighbour.
    const { x, y, width, height } = (await aimedAt.boundingBox())!;
    await checkIn(names[round]!);
    // Looks at each frame: a press that comes much later than the move is meant for what can be seen then.
    await page.waitForFunction((text) => document.body.textContent.includes(text), `Check-in ${2 * round + 1}`);
    await page.mouse.click(x + width / 2, y + height / 2);
    await page.waitForTimeout(500);
    // A press that opened nothing may be repeated, but a dialog that did open must carry the name
    // aimed at.
    if (!(await statuses.isVisible())) await aimedAt.click();
    await expect(statuses).toHaveAccessibleName(`Attendance: ${names[round + 9]}`);
    await button(page, 'Absent').click();
    await expect(page.getByText(`Check-in ${2 * round + 2}`)).toBeAttached();
  }

  // By keys, one student after the other
  await page.getByRole('button', { name: new RegExp(names[20]!) }).focus();
  // Focus was set once, on Student U. The second Enter reaches V only if focus moves on by itself
  // after a mark, and it must end on W.
  for (const name of names.slice(20, 22)) {
    await page.keyboard.press('Enter');
    await expect(statuses).toHaveAccessibleName(`Attendance: ${name}`);
    await button(page, 'Absent').press('Enter');
    await expect(page.getByRole('status').getByText(`${name}: Absent`)).toBeAttached();
  }
  await expect(page.getByRole('button', { name: new RegExp(names[22]!) })).toBeFocused();

  const absent = (await school.collection(marks)).filter(({ fields }) => JSON.stringify(fields).includes('"Absent"'));
  // Expects J to Q from the rounds, then U and V from the keys. Anyone from A to H in this list
  // would have received a mark meant for somebody else.
  expect(absent.map(({ fields }) => fields.full_name)).toEqual([...names.slice(9, 17), ...names.slice(20, 22)]);
});

test('who has checked in on another device is not asked to do so again, on a slow line too', async ({
  browser,
  context,
  page,
  school,
}) => {
  const openMaths = async (device: typeof page) => {
    await device.goto('/');
    await tab(device, 'Account').click();
    await button(device, MATHS).click();
  };
  const other = await anotherDevice(browser);
  await other.grantPermissions(atSchool.permissions);
  await other.setGeolocation(atSchool.geolocation);
  await rememberAccount(other, school, 'student_1001');
  const former = await other.newPage();
  await openMaths(former);
  await button(former, 'Check').click();
  await expect(former.getByText('Student(s): 4')).toBeVisible();
  await other.close();

  await rememberAccount(context, school, 'student_1001');
  // The delay starts after the first device has finished, so it slows only the second one.
  await school.faults({ readDelayMs: 1000 });
  await openMaths(page);
  await page.getByText('Timecard Attendance').waitFor();
  // `count()` looks once, without waiting. `toHaveCount(0)` would retry, and so would forgive a
  // button that shows for a moment while the reads are under way.
  expect(await button(page, 'Check').count()).toBe(0);
  await expect(page.getByText('Student(s): 4')).toBeVisible();
});

test('the time card confirms each student once, with what is known of their day', async ({ context, page, school }) => {
  const today = new Date().toLocaleDateString('sv', { timeZone: 'Asia/Phnom_Penh' });
  // The clock has to be in place before the app loads, so that its first look at the time gives
  // 08:10 at school.
  await page.clock.install({ time: new Date(`${today}T08:10:00+07:00`) });
  await rememberAccount(context, school, 'lecturer_t001', 'INSTRUCTOR');
  await page.goto('/');
  await tab(page, 'Account').click();
  await button(page, 'Mathematics').first().click();
  await expect(page.getByText('Activities')).toBeVisible();
  await openRoute(page, 'TIME_CARD');
  await page.getByRole('button', { name: /Sovann Rithy/ }).click();
  await page.getByRole('button', { name: /OK/ }).click();
  await expect(page.getByRole('button', { name: /Sovann Rithy.*OK/s })).toBeVisible();
  await button(page, 'CONFIRM').dblclick();
  await expect(page.getByText('Activities')).toBeVisible();
  const movements = await school.collection('stores/lrd_school/student_attendance_movement');
  // Eight movements are expected, so a second set from the double press would show as a longer
  // list. Sorting makes the order of storing irrelevant.
  expect(
    movements.map((movement) => JSON.stringify(movement).match(/"remark":\{[^}]*"name":"(\w+)"/)?.[1]).sort(),
  ).toEqual(['A', 'A', 'A', 'A', 'A', 'L', 'OK', 'P']);
});
