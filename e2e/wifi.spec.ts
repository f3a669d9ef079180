import type { Locator, Page, Route } from '@playwright/test';
import { MATHS, openClasswork, openPhotos, startHomework } from './classroom';
import { button, expect, expectTab, minutes, openRoute, rememberAccount, type School, tab, test } from './school';

const STUDENT = 'student_1001';
const TEST = 'assigned_work_math_8a_01';

/** Starts a test of half an hour, and opens its written part. */
async function openWrittenPart(page: Page) {
  await page.clock.install();
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
  await button(page, 'Start').click();
  await button(page, 'Section').click();
  await page.getByRole('button', { name: /Show how you find/ }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  return page.getByPlaceholder('Answer ...').first();
}

const written = async (school: School) =>
  (await school.collection(`school_works/${TEST}_${STUDENT}/schoolwork_exams`)).flatMap(
    ({ fields }) => fields.studentAnswer ?? [],
  );

test.beforeEach(({ context, school }) => rememberAccount(context, school, STUDENT));

test('after the time is up without a line no key changes an answer, and those given in time arrive with it', async ({
  page,
  school,
}) => {
  const letter = await openWrittenPart(page);
  await letter.pressSequentially('In time');
  const choose = await openPhotos(page);
  await button(page, 'Attach file').first().click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await school.turnClock(minutes(31));
  await school.faults({ offline: true });
  await page.clock.fastForward(minutes(31));
  await expect(page.getByText('Waiting for the connection')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.type(' or late');
  for (let press = 0; press < 12; press++) {
    await page.keyboard.press('Tab');
    await page.keyboard.type(' x');
  }
  await expect(page.getByRole('textbox')).toHaveCount(0);
  await choose('late.svg');
  await expect(page.getByRole('dialog')).toContainText('late.svg');
  await button(page, 'OK').click();
  await school.faults({ offline: false });
  await expect(page.getByText('Thank you for your efforts!')).toBeVisible();
  expect(await written(school)).toEqual([{ answer: 'In time' }]);
});

test('an exam goes on in the same field when only the device took its time for over', async ({ page, school }) => {
  const letter = await openWrittenPart(page);
  await letter.pressSequentially('First');
  await school.faults({ offline: true });
  // Somebody sets its clock, which does not let the time pass.
  await page.clock.setSystemTime(Date.now() + minutes(31));
  await expect(page.getByText('Waiting for the connection')).toBeVisible();
  await page.keyboard.type(' not this');
  await school.faults({ offline: false });
  await expect(page.getByRole('timer')).toHaveText(/^29:/);
  await page.keyboard.type(' and last');
  await expect(letter).toHaveValue('First and last');
});

for (const [how, answer] of [
  ['failed', (route: Route) => route.abort()],
  ['got no answer', () => {}],
] as const) {
  test(`formulas and pictures that ${how} while the device called itself online come when the school is back`, async ({
    page,
    school,
  }) => {
    const lost = /typesetter-|part-1-of-2/;
    await page.route(lost, answer);
    await page.goto('/');
    const data = await school.document('academic_year/school_year_12/student_classwork/assigned_work_science_8a_03');
    await expectTab(page, 'Home');
    await openRoute(page, 'EXAM_HOMEWORK_DETAIL', { data, type: 'CLASSWORK' });
    await startHomework(page);
    await expect(page.getByText('\\frac{km}{h}', { exact: true }).first()).toBeVisible();
    await school.faults({ offline: true });
    await page.waitForTimeout(1000);
    await page.unroute(lost);
    await school.faults({ offline: false });
    await expect(page.getByRole('checkbox', { name: 'km over h' }).locator('svg').first()).toBeVisible();
    const picture = page.locator('img[src*="part-1-of-2"]').first();
    await expect.poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0);
  });
}

test('a page whose code never comes has a way back, says what is wrong, and opens when it can', async ({
  page,
  school,
}) => {
  const code = /\/MonthlyGradeStudentScreen-/;
  await page.route(code, () => {});
  await page.goto('/');
  await tab(page, 'Account').click();
  await button(page, 'Grades Sheet').click();
  await button(page, 'Back').click();
  await expectTab(page, 'Account');

  await button(page, 'Grades Sheet').click();
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
  await school.faults({ offline: true });
  await expect(page.getByText('There is no connection to the school.')).toBeVisible();
  await expect(button(page, 'Try again')).toBeVisible();
  await page.unroute(code);
  await school.faults({ offline: false });
  await expect(page.getByTestId('list').filter({ visible: true })).toBeVisible();
});

/** Waits until the control moves, and gives what a quick press in its former place would reach. */
const underFinger = (control: Locator) =>
  control.evaluate(
    (element) =>
      new Promise<string | undefined>((resolve) => {
        const { left, top, width, height } = element.getBoundingClientRect();
        let until = Infinity;
        const look = () => {
          if (Math.abs(element.getBoundingClientRect().top - top) > 20) until = Math.min(until, Date.now() + 300);
          const found = until < Infinity && document.elementFromPoint(left + width / 2, top + height / 2);
          const reached = found ? found.closest('button')?.innerText : undefined;
          if (reached || Date.now() > until) resolve(reached);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );

test('a card that comes above the classes or lessons takes no press that was meant for them', async ({
  page,
  school,
}) => {
  const exam = 'exam_categories/exam_mid_year';
  const sessions = 'academic_year/school_year_12/schedules/class_math_8a/attendance';
  const cards = Object.fromEntries([
    [exam, await school.document(exam)],
    ...(await school.collection(sessions)).map(({ id, fields }) => [`${sessions}/${id}`, fields] as const),
  ]);
  const none = Object.fromEntries(Object.keys(cards).map((path) => [path, null]));
  await school.put(none);
  await page.goto('/');
  await tab(page, 'Account').click();
  await expect(button(page, MATHS)).toBeVisible();
  const inPlaceOfClass = underFinger(button(page, MATHS));
  await page.waitForTimeout(500);
  await school.put(cards);
  expect(await inPlaceOfClass).toBeUndefined();
  await expect(page.getByText('Mid-year exam')).toBeVisible();

  await school.put(none);
  await button(page, MATHS).click();
  const lesson = page.getByRole('button', { name: /Review before the test/ }).first();
  await expect(lesson).toBeVisible();
  const inPlaceOfLesson = underFinger(lesson);
  await page.waitForTimeout(500);
  await school.put(cards);
  expect(await inPlaceOfLesson).toBeUndefined();
  await expect(button(page, 'Check')).toBeVisible();
});
