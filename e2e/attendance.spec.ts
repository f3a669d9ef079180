import { MATHS } from './classroom';
import { anotherDevice, button, expect, openRoute, rememberAccount, tab, test } from './school';

const ENGLISH_8A = 'academic_year/school_year_12/schedules/class_english_8a';
const atSchool = { geolocation: { latitude: 11.55, longitude: 104.92 }, permissions: ['geolocation'] };

test.describe('a check-in', () => {
  test.use(atSchool);

  test('opens once, and the lecturer sees who comes and marks the others', async ({
    browser,
    context,
    page,
    school,
  }) => {
    await rememberAccount(context, school, 'lecturer_t004', 'INSTRUCTOR');
    await page.goto('/');
    await tab(page, 'Account').click();
    await button(page, 'English').first().click();
    await button(page, 'Attendance').last().click();
    const before = (await school.collection(`${ENGLISH_8A}/attendance`)).length;
    await button(page, 'Check Attendance').click();
    await expect(page.getByText('Pending 8')).toBeVisible();
    await button(page, 'Present').dblclick();
    await expect(page.getByText('Success created attendance')).toBeVisible();
    await button(page, 'OK').click();
    expect(await school.collection(`${ENGLISH_8A}/attendance`)).toHaveLength(before + 1);

    await button(page, 'Check Attendance').click();
    const device = await anotherDevice(browser);
    await device.grantPermissions(atSchool.permissions);
    await device.setGeolocation(atSchool.geolocation);
    await rememberAccount(device, school, 'student_1001');
    const student = await device.newPage();
    await student.goto('/');
    await tab(student, 'Account').click();
    await student
      .getByRole('button', { name: /English|អង់គ្លេស/ })
      .first()
      .click();
    await student.getByRole('button', { name: 'Check', exact: true }).click();
    await expect(page.getByText('Pending 7')).toBeVisible();
    await page.getByRole('button', { name: /Pich Chanthou/ }).click();
    await button(page, 'Absent').click();
    await expect(page.getByText('Check-in 2')).toBeVisible();
    await device.close();
  });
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
  await school.faults({ readDelayMs: 1000 });
  await openMaths(page);
  await page.getByText('Timecard Attendance').waitFor();
  expect(await button(page, 'Check').count()).toBe(0);
  await expect(page.getByText('Student(s): 4')).toBeVisible();
});

test('the time card confirms each student once, with what is known of their day', async ({ context, page, school }) => {
  const today = new Date().toLocaleDateString('sv', { timeZone: 'Asia/Phnom_Penh' });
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
  expect(
    movements.map((movement) => JSON.stringify(movement).match(/"remark":\{[^}]*"name":"(\w+)"/)?.[1]).sort(),
  ).toEqual(['A', 'A', 'A', 'A', 'A', 'L', 'OK', 'P']);
});
