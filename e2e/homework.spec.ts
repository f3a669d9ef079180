import type { Page } from '@playwright/test';
import { signIn } from './accounts';
import { attach, openChild, openGroupWork } from './classroom';
import { anotherDevice, button, expect, openRoute, rememberAccount, test, time } from './school';

const WORK = 'assigned_work_math_8a_05';
const copyOf = (student: string) => `students/${student}/student_work/class_math_8a/classwork/${WORK}`;

const panel = (page: Page) => page.getByRole('button', { name: /^Your Work/ });
const submit = (page: Page) => button(page, 'Submit').click();

test('one hands in the work of a group, and the others see it and its grade', async ({
  browser,
  context,
  page: rithy,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await openGroupWork(rithy);
  await panel(rithy).click();
  await submit(rithy);
  await expect(rithy.getByText('Missing attach file')).toBeVisible();
  await rithy.getByRole('button', { name: 'OK' }).click();
  await attach(rithy, 'plan.pdf');
  await rithy.getByPlaceholder('Remark').fill('ready\nsteady');
  await submit(rithy);
  await expect(panel(rithy)).toContainText('Submitted');
  await expect(panel(rithy)).toHaveAttribute('aria-expanded', 'false');

  const otherDevice = await anotherDevice(browser);
  await rememberAccount(otherDevice, school, 'student_1002');
  const sreymom = await otherDevice.newPage();
  await openGroupWork(sreymom);
  await expect(panel(sreymom)).toContainText('Submitted');
  await panel(sreymom).click();
  await expect(sreymom.getByText('You can resubmit your work until the deadline.')).toBeVisible();
  await expect(sreymom.getByPlaceholder('Remark')).toHaveValue('ready\nsteady');
  await expect(sreymom.getByRole('button', { name: 'Remove plan.pdf' })).toBeVisible();

  const graded = { grade: 12.5, gradeDate: time(Date.now()), remark: 'Well measured!' };
  await school.put({ [copyOf('student_1002')]: { ...(await school.document(copyOf('student_1002'))), ...graded } });
  await openGroupWork(sreymom);
  await expect(sreymom.getByText('12.5 points')).toBeVisible();
  await expect(sreymom.getByText('Well measured!')).toBeVisible();
  await panel(sreymom).click();
  await expect(sreymom.getByText('You cannot resubmit it because your work has been graded.')).toBeVisible();
  await expect(button(sreymom, 'plan.pdf')).toBeEnabled();
  await expect(sreymom.getByRole('button', { name: 'Remove plan.pdf' })).toHaveCount(0);
  await otherDevice.close();
});

test('what does not go up is named and waits for another touch, also when the page was left', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await openGroupWork(page);
  await panel(page).click();
  await attach(page, 'plan.pdf');
  await page.getByPlaceholder('Remark').fill('ready');
  await school.faults({ failUploads: 1 });
  await submit(page);
  await expect(page.getByRole('alert')).toContainText('plan.pdf');
  expect(await school.collection(`students/student_1001/student_work/class_math_8a/classwork`)).not.toContainEqual(
    expect.objectContaining({ id: WORK }),
  );

  await panel(page).click();
  await button(page, 'Back').click();
  await page.getByRole('button', { name: /How tall is our school/ }).click();
  await expect(panel(page)).toContainText('Assigned');
  await panel(page).click();
  await expect(page.getByPlaceholder('Remark')).toHaveValue('ready');
  await attach(page, 'photo.pdf');
  await school.faults({ failUploads: 1 });
  await submit(page);
  await expect(page.getByRole('alert')).toContainText('plan.pdf');
  await expect(panel(page)).toContainText('Submitted');
  const filesOf = async () =>
    ((await school.document(copyOf('student_1001'))).attachFile as { name: string }[]).map(({ name }) => name);
  expect(await filesOf()).toEqual(['photo.pdf']);
  await submit(page);
  await expect.poll(filesOf).toEqual(['photo.pdf', 'plan.pdf']);
});

test('a parent who has just signed in reads lessons, homework and grades of a child, and can only read', async ({
  page,
  school,
}) => {
  await school.put({
    [copyOf('student_1001')]: { key: WORK, isGroup: true, grade: 12.5, gradeDate: time(Date.now()) },
  });
  const press = (name: string | RegExp) => page.getByRole('button', { name }).click();
  await page.goto('/');
  await signIn(page, 'PARENT', '012000101');
  await openChild(page);
  await press(/^Mathematics/);

  await openRoute(page, 'LIST_LESSON');
  await press(/^Listen and calculate/);
  await expect(page.getByText('2 Point')).toBeVisible();
  await expect(page.getByPlaceholder('Write a comment...')).toHaveCount(0);
  await expect(button(page, 'Exercise').filter({ visible: true })).toHaveCount(0);
  await press('Cancel');
  await press('Back');

  await page.getByText('Group', { exact: true }).click();
  await press(/How tall is our school/);
  await expect(page.getByText('Measure the height of the main building')).toBeVisible();
  await expect(page.getByText(/12\.5/)).toBeVisible();
  await expect(panel(page)).toHaveCount(0);
  await press('Back');
  await press('Back');
  await expect(page.getByRole('heading', { name: 'Hello! Sovann Rithy' })).toBeVisible();
});
