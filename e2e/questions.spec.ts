/*
 * Answers homework the way a student does and then compares the stored answers with what was
 * entered. `choose` fills a gap through its dialog, and `answers` gathers what the school has for
 * one piece of work, whichever question it belongs to. The account is put on the device before the
 * first page load in each test. Between them they cover an app closed in the middle of typing, a
 * press that comes too early, and a work that mixes many kinds of question.
 */
import type { Page } from '@playwright/test';
import { attachPhoto, ENGLISH, openClasswork, pressAndStopClock, startHomework } from './classroom';
import { button, expect, openRoute, rememberAccount, type School, tab, test } from './school';

const STUDENT = 'student_1001';

/** The name of each place begins with its question. */
async function choose(page: Page, place: string, answer: string | RegExp) {
  await page.getByRole('button', { name: place }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: answer }).first().click();
}

/**
 * Each question holds a list of answers, and these are joined into one. A question without any
 * adds nothing, while an answer of `false` stays, because `??` replaces only null and undefined.
 */
const answers = async (school: School, work: string) =>
  (await school.collection(`school_works/assigned_work_${work}_${STUDENT}/schoolwork_exams`)).flatMap(
    ({ fields }) => fields.studentAnswer ?? [],
  );

test('gaps and a letter are kept, also when the app is closed in the middle of a word', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, STUDENT);
  await openClasswork(page, ENGLISH, /pen friend/);
  await startHomework(page);
  await choose(page, 'Choose an answer for the first', 'walk');
  await choose(page, 'Choose an answer for the second', 'read');
  await button(page, 'Next').click();
  const letter = page.getByPlaceholder('Answer ...');
  await letter.fill('Dear friend');
  // Going back and forth takes the letter off the screen, so its text has to come back from what
  // was kept.
  await button(page, 'Previous').click();
  await expect(page.getByRole('button', { name: /read$/ })).toBeVisible();
  await button(page, 'Next').click();
  await expect(letter).toHaveValue('Dear friend');

  await attachPhoto(page, 'us.svg');
  // Waits until everything so far is saved, which leaves the words typed next as the part at risk.
  await expect(page.getByText('Your answer is saved')).toBeVisible();
  // Typed key by key, with the page closed straight after the last letter, so there is no pause in
  // which the app could save at leisure.
  await letter.pressSequentially(', how are yo');
  await page.close();

  // A new page in the same context is the same device with the same storage. Loading the start
  // page is enough to get back into the homework, as nothing opens it again here.
  const later = await context.newPage();
  await later.goto('/');
  await button(later, 'Next').click();
  await expect(later.getByPlaceholder('Answer ...')).toHaveValue('Dear friend, how are yo');
  await expect(button(later, 'Remove us.svg')).toBeVisible();
  await button(later, 'Submit').click();
  await button(later, 'OK').click();
  await expect(later.getByText('Thank you for your efforts!')).toBeVisible();
  // The list has to match in number and order: two gaps, then the letter with its photo.
  // `optionKey` may be any string.
  expect(await answers(school, 'english_8a_01')).toMatchObject([
    { name: 'walk', optionKey: expect.any(String) },
    { name: 'read' },
    { answer: 'Dear friend, how are yo', answerFiles: [{ name: 'us.svg' }] },
  ]);
});

test('a press on answers that still come up chooses none of them', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  // Installed before the app loads, so that its timers run on this clock.
  await page.clock.install();
  await openClasswork(page, ENGLISH, /pen friend/);
  await startHomework(page);
  const gap = page.getByRole('button', { name: /Choose an answer for the first$/ });
  await pressAndStopClock(page, gap);
  // Lets 200 milliseconds pass by hand, which catches the dialog while its answers are still
  // coming up.
  await page.clock.runFor(200);
  const answers = page.getByRole('dialog').getByRole('button');
  // Pressed by coordinates, since a click on the locator would wait for the answer to stand still,
  // and that wait is what has to be avoided here.
  const { x, y } = (await answers.filter({ hasText: 'walk' }).boundingBox())!;
  await page.mouse.click(x + 30, y + 10);
  await page.clock.resume();
  // Had the early press counted, the dialog would be gone and the gap would read "walk". So "read"
  // can still be chosen, and is what stays.
  await answers.filter({ hasText: 'read' }).click();
  await expect(answers).toHaveCount(0);
  await expect(page.getByRole('button', { name: /read$/ })).toBeVisible();
});

test('a homework with formulas is answered from its first question to the last', async ({ context, page, school }) => {
  await rememberAccount(context, school, STUDENT);
  // Opened directly, since science is not taught every day.
  const data = await school.document('academic_year/school_year_12/student_classwork/assigned_work_science_8a_03');
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  await openRoute(page, 'EXAM_HOMEWORK_DETAIL', { data, type: 'CLASSWORK' });
  await startHomework(page);
  // Looks for TeX in the section that is being left, then moves on and waits for the label of the
  // next one.
  const next = async (section: string) => {
    // A formula that can't be typeset would be shown as TeX.
    await expect(page.getByText(/^\\frac/)).toHaveCount(0);
    await button(page, 'Next').click();
    await expect(page.getByText(section)).toBeVisible();
  };
  await page.getByRole('checkbox').first().click();
  await next('2/9 Section');
  await page.getByRole('radio', { name: 'False' }).first().click();
  await next('3/9 Section');
  await choose(page, 'Choose an answer', /5 over 8/);
  await next('4/9 Section');
  // A filled place is named by its answer and no longer by "Choose an answer", so the first match
  // moves on to the next gap: way, then time, then the fraction.
  for (const word of [/^way/, /^time/, /d over t/]) await choose(page, 'Choose an answer', word);
  await next('5/9 Section');
  await choose(page, 'Choose an answer', /^7/);
  await next('6/9 Section');
  await page.getByPlaceholder('Answer ...').fill('It stands still.');
  // Leaves the sixth section and passes the seventh and eighth without an answer. The ninth is
  // submitted unanswered too, so a homework can be handed in with gaps.
  for (const section of ['7/9 Section', '8/9 Section', '9/9 Section']) await next(section);
  await button(page, 'Submit').click();
  await button(page, 'OK').click();
  await expect(page.getByText('Thank you for your efforts!')).toBeVisible();
  const given = await answers(school, 'science_8a_03');
  // The order doesn't matter in these three checks. The last one finds the answer "False", stored
  // as a boolean rather than dropped as empty.
  expect(given).toContainEqual({ answer: 'It stands still.' });
  expect(given).toContainEqual(expect.objectContaining({ key: 'speed_after_25', sectionKey: expect.any(String) }));
  expect(given).toContain(false);
});
