import type { Browser, BrowserContext, Page } from '@playwright/test';
import { attachPhoto, ENGLISH, openClasswork, startHomework } from './classroom';
import { anotherDevice, button, expect, lineOf, rememberAccount, type School, setClock, test } from './school';

const STUDENT = 'student_1001';

/** Another device of the student, on which the running homework opens by itself. */
async function openBeside(browser: Browser, school: School) {
  const context = await anotherDevice(browser);
  await rememberAccount(context, school, STUDENT);
  const page = await context.newPage();
  await page.goto('/');
  return page;
}

/** The homework runs on a laptop, whose line can be cut, and on a phone. */
async function openOnBoth(browser: Browser, context: BrowserContext, laptop: Page, school: School) {
  const line = await lineOf(context);
  await rememberAccount(context, school, STUDENT);
  await openClasswork(laptop, ENGLISH, /pen friend/);
  await startHomework(laptop);
  return { line, phone: await openBeside(browser, school) };
}

const letter = (page: Page) => page.getByPlaceholder('Answer ...');

/** A place for an answer, by what stands there. Its name begins with the question. */
const place = (page: Page, text: string) => page.getByRole('button', { name: new RegExp(`${text}$`) });

async function choose(page: Page, text: string, answer: string) {
  await place(page, text).first().click();
  await page.getByRole('dialog').getByRole('button', { name: answer }).first().click();
  // Until the sheet is gone, the answer stands there too.
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

test('laptop and phone answer one homework: each shows what the other does, and nothing is lost on a broken line', async ({
  browser,
  context,
  page: laptop,
  school,
}) => {
  const { line, phone } = await openOnBoth(browser, context, laptop, school);

  // A gap on each device.
  await choose(laptop, 'Choose an answer for the first', 'walk');
  await choose(phone, 'Choose an answer for the second', 'read');
  for (const device of [laptop, phone]) {
    for (const word of ['walk', 'read']) await expect(place(device, word)).toBeVisible();
    await button(device, 'Next').click();
  }

  // The phone lies open while the laptop writes, and then goes on from there.
  await letter(laptop).fill('Dear friend,');
  await expect(letter(phone)).toHaveValue('Dear friend,');
  await letter(phone).press('End');
  await letter(phone).pressSequentially(' how are you?');
  await expect(letter(laptop)).toHaveValue('Dear friend, how are you?');

  // The laptop loses its line. What is written there and what is attached on the phone both arrive.
  await line.cut();
  await letter(laptop).fill('Dear friend, how are you? I am fine.');
  await expect(laptop.getByRole('alert')).toContainText('stay on this device');
  await attachPhoto(phone, 'us.svg');
  await expect(phone.getByText('Your answer is saved')).toBeVisible();
  await line.mend();
  for (const device of [laptop, phone]) {
    await expect(letter(device)).toHaveValue('Dear friend, how are you? I am fine.');
    await expect(button(device, 'Remove us.svg')).toBeVisible();
  }
  await expect(laptop.getByRole('alert')).toHaveCount(0);
  await phone.context().close();
});

for (const minutes of [-5, 5]) {
  test(`the last pick counts, also from a device whose clock is ${minutes} minutes off`, async ({
    browser,
    context,
    page: laptop,
    school,
  }) => {
    await setClock(context, minutes * 60_000);
    const { line, phone } = await openOnBoth(browser, context, laptop, school);
    const first = 'Choose an answer for the first';

    // The laptop picks without a line, and the phone after it.
    await line.cut();
    await choose(laptop, first, 'walk');
    await choose(phone, first, 'read');
    await line.mend();
    await expect(place(laptop, 'read')).toBeVisible();
    await expect(place(phone, 'read')).toBeVisible();

    // The laptop picks again, once more without a line, and is the last one now.
    await line.cut();
    await choose(laptop, 'read', 'walk');
    await line.mend();
    await expect(place(phone, 'walk')).toBeVisible();
    await expect(place(laptop, 'walk')).toBeVisible();
    await phone.context().close();
  });
}

test('a text that waited on a laptop stays out of a homework that was handed in on the phone, and can be kept', async ({
  browser,
  context,
  page: laptop,
  school,
}) => {
  const { line, phone } = await openOnBoth(browser, context, laptop, school);
  for (const device of [laptop, phone]) await button(device, 'Next').click();
  await letter(phone).fill('The final letter');
  await expect(letter(laptop)).toHaveValue('The final letter');
  await line.cut();
  await letter(laptop).fill('An old draft');
  await expect(laptop.getByRole('alert')).toContainText('stay on this device');
  await laptop.close();
  await button(phone, 'Submit').click();
  await button(phone, 'OK').click();
  await expect(phone.getByText('Thank you for your efforts!')).toBeVisible();

  await line.mend();
  const later = await context.newPage();
  await later.goto('/');
  await expect(later.getByRole('dialog')).toContainText('An old draft');
  await button(later, 'OK').click();
  const copy = await school.collection(`school_works/assigned_work_english_8a_01_${STUDENT}/schoolwork_exams`);
  expect(copy.flatMap(({ fields }) => fields.studentAnswer ?? [])).toEqual([{ answer: 'The final letter' }]);
  await phone.context().close();
});
