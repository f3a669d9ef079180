/*
 * Answers English exercises as one student and compares the verdicts and percentages on the screen
 * with the results that the school fixture has stored. The account is remembered before each test;
 * openLesson then starts the app and goes straight to a lesson, and choice picks an answer.
 * Results are written after the tap, so most checks of totals and collections poll. Other tests
 * get in the way on purpose, with a broken line, refused writes, slow reads or a second tap.
 */
import type { Locator, Page } from '@playwright/test';
import { button, expect, openRoute, rememberAccount, type School, test } from './school';

const level = 'students/student_1001/admissions/admission_1001_english_b1/levels/explorer';
const lesson4 = `${level}/lessons/lesson_4/activity_types`;

const openLesson = async (page: Page, lesson: string) => {
  await page.goto('/');
  // The route is asked for only when `app` exists on the window, as the load of the page alone
  // does not promise that the program has started.
  await page.waitForFunction(() => 'app' in window);
  await openRoute(page, 'MODULE_BY_LESSON', { lesson });
};

/** Only on the visible page. */
const choice = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

/** Taps once more in the same place, whatever stands there by then. */
async function tapTwice(page: Page, target: Locator) {
  // By the clock of the page, which may be slow.
  await page.evaluate(() => {
    // Looks up the element when the time has passed, not at the first tap, so the second one lands
    // on whatever has moved into the place.
    const tapAgain = ({ clientX, clientY }: MouseEvent) =>
      setTimeout(() => (document.elementFromPoint(clientX, clientY) as HTMLElement).click(), 350);
    // Capturing hears the tap even if a handler further in stops it. With `once`, the second tap
    // does not set off a third.
    addEventListener('click', tapAgain, { capture: true, once: true });
  });
  await target.click();
  // Waits beyond the 350 ms, so the second tap has happened when the function returns.
  await page.waitForTimeout(500);
}

/**
 * Rounds to two decimals, so a third of 100 reads 33.33. A figure that is not stored yet becomes
 * NaN and matches no expected number, which keeps a poll going.
 */
const totals = async (school: School, result: string) => {
  const { totalCompleted, totalCorrect } = await school.document(result);
  return [totalCompleted, totalCorrect].map((figure) => Math.round(Number(figure) * 100) / 100);
};

test.beforeEach(({ context, school }) => rememberAccount(context, school, 'student_1001'));

test('answers count at once, and the lesson shows how far one has come', async ({ page, school }) => {
  const result = `${lesson4}/picture_description/activities/english_4_picture_description_vocabulary`;
  await openLesson(page, 'lesson_4');
  await expect(page.getByText('0% completed')).toBeVisible();
  await page.getByRole('button', { name: /3\. Picture Description\s*Vocabulary 0%$/ }).click();

  await choice(page, 'rainbow').click();
  await expect(page.getByText('Try again!')).toBeVisible();
  await expect(button(page, 'Skip')).toBeVisible();
  // One of three questions has been tried, which makes 33.33 completed. The wrong answer earns
  // nothing so far.
  await expect.poll(() => totals(school, result)).toEqual([33.33, 0]);
  await choice(page, 'window').click();
  await expect(page.getByText('Well done!')).toBeVisible();
  // Right at the second try is worth 60, and 60 / 3 gives 20. The completed share stays, since it
  // is still the same question.
  await expect.poll(() => totals(school, result)).toEqual([33.33, 20]);
  expect((await school.document(result)).subActivityRef).toMatchObject([{ remainingScore: 60, score: 60 }]);
  await button(page, 'Next').click();
  // The word that was wrong before is right here, at the first try: (60 + 100) / 3 gives 53.33,
  // with two of three questions completed.
  await choice(page, 'rainbow').click();
  await expect.poll(() => totals(school, result)).toEqual([66.67, 53.33]);

  await button(page, 'Question').click();
  await expect(page.getByText('/3', { exact: true })).toBeVisible();
  await expect(page.getByText('53%', { exact: true }).last()).toBeVisible();
  // The third pattern allows no percent sign, because that question has not been answered.
  await expect(page.getByRole('button', { name: /Exercise \d/ })).toHaveText([/60%/, /100%/, /^Exercise 3[^%]*$/]);
  await button(page, 'Cancel').click();
  await button(page, 'Back').click();
  await expect(page.getByText('17% completed')).toBeVisible();
  await page.getByRole('button', { name: /3\. Picture Description\s*Vocabulary 53%\s*53%$/ }).click();
  await expect(page.getByRole('progressbar', { name: 'Question' })).toHaveAttribute('aria-valuenow', '67');
});

test('back from a later exercise, answers stay with the one that shows', async ({ page, school }) => {
  const rewording = page.getByRole('heading', { name: 'Rewording' });
  await openLesson(page, 'lesson_4');
  await page.getByRole('button', { name: /^1\. Multiple choice questions/ }).click();
  await expect(page.getByText('When does the library open?')).toBeVisible();
  await button(page, 'Skip').click();
  await expect(page.getByText('What should you bring?')).toBeInViewport();
  await button(page, 'Skip').click();
  await expect(rewording).toBeVisible();

  await page.goBack();
  await choice(page, 'At half past seven').click();
  await expect(page.getByText('Well done!')).toBeVisible();
  // Counts the stored results of both exercises. The answer given after going back must be in the
  // first and leave nothing in the one visited before.
  const kinds = () =>
    Promise.all(['multiple_choice', 'rewording'].map((kind) => school.collection(`${lesson4}/${kind}/activities`)));
  await expect.poll(async () => (await kinds()).map((results) => results.length)).toEqual([1, 0]);

  await button(page, 'Next').click();
  await expect(page.getByText('What should you bring?')).toBeInViewport();
  // The second click may fall on an exercise that is just changing. Rewording must still come
  // next, and Back must lead from it to the first exercise.
  await button(page, 'Skip').dblclick();
  await expect(rewording).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByText('When does the library open?')).toBeVisible();

  await page.goForward();
  await expect(rewording).toBeVisible();
  await expect(page.getByText('We read a story on all evenings.')).toBeVisible();
});

test('answers from the list of a skill belong to the lesson of their exercise', async ({ page }) => {
  // The name ends with the figure, and the `s` flag lets the pattern run across line breaks in
  // between. Lists that are hidden behind the current one do not count.
  const pictures = (figure: string) =>
    page.getByRole('button', { name: new RegExp(`Picture Description.*${figure}%$`, 's') }).filter({ visible: true });
  const openSkill = () => openRoute(page, 'LIST_ACTIVITIES_BY_SKILL', { skill: 'vocabulary' });
  const board = page.getByRole('button', { name: /^4\. Word class/ });
  await openLesson(page, 'lesson_2');
  // The list of the lesson learns which one it shows when it appears.
  await expect(board).toBeVisible();
  await openSkill();
  await pictures('0').click();
  await expect(page.getByText('Vocabulary - Stories in the evening')).toBeVisible();
  await choice(page, 'window').click();
  await button(page, 'Next').click();
  await choice(page, 'rainbow').click();
  await button(page, 'Back').click();
  // Two of three questions right at the first try: 200 / 3, rounded to 67.
  await expect(pictures('67')).toBeVisible();

  await button(page, 'Back').click();
  await board.click();
  await expect(page.getByText('Vocabulary - Around the school')).toBeVisible();
  await openSkill();
  await pictures('67').click();
  await expect(page.getByRole('progressbar', { name: 'Question' }).last()).toHaveAttribute('aria-valuenow', '67');
  // The skill was opened from lesson 2, but the exercise is listed in lesson 4. Its figure there
  // shows where the answers went.
  await openRoute(page, 'MODULE_BY_LESSON', { lesson: 'lesson_4' });
  await expect(pictures('67')).toBeVisible();
});

test('answers of a broken line arrive together, and a refused one goes along with the next', async ({
  page,
  school,
}) => {
  const result = `${level}/lessons/lesson_3/activity_types/common_mistakes/activities/english_3_common_mistakes_vocabulary`;
  const sentences = ['She goes to school by boat.', 'I agree with you.', 'He is twelve years old.'];
  const answerAll = async () => {
    for (const [place, sentence] of sentences.entries()) {
      // The first sentence has place 0, so Next is not pressed before it.
      if (place) await button(page, 'Next').click();
      await choice(page, sentence).click();
      await expect(button(page, 'Next')).toBeVisible();
    }
  };
  await openLesson(page, 'lesson_3');
  await page.getByRole('button', { name: /^4\. Common mistakes/ }).click();
  await expect(choice(page, sentences[0]!)).toBeVisible();
  // Cut only after the first question shows, as the exercise itself has to be loaded over this
  // line.
  await school.faults({ offline: true });
  await answerAll();
  await expect(page.getByText('Access Denied')).toBeHidden();
  await school.faults({ offline: false });
  await expect.poll(async () => (await school.document(result)).subActivityKey).toHaveLength(3);
  expect(await totals(school, result)).toEqual([100, 100]);

  // Clears the result of the first half, so that the keys counted at the end come from the answers
  // below.
  await school.put({ [result]: null });
  await button(page, 'Back').click();
  await page.getByRole('button', { name: /^4\. Common mistakes/ }).click();
  await expect(choice(page, sentences[0]!)).toBeVisible();
  await school.faults({ failWrites: 9 });
  await choice(page, sentences[0]!).click();
  await expect(page.getByText('Access Denied')).toBeVisible();
  await school.faults({ failWrites: 0 });
  await button(page, 'OK').click();
  await button(page, 'Next').click();
  await choice(page, sentences[1]!).click();
  // Only the second answer was given while writing worked. Two keys mean that the refused one was
  // kept and sent with it.
  await expect.poll(async () => (await school.document(result)).subActivityKey).toHaveLength(2);
});

test('a second tap hits neither the question that has just come nor the one after it', async ({ page, school }) => {
  await openLesson(page, 'lesson_4');
  const exercise = page.getByRole('button', { name: /^3\. Picture Description/ });
  // Measured before the tap, because the button is gone when its place is needed for the second
  // one.
  const { x, y, width, height } = (await exercise.boundingBox())!;
  // Slow reading leaves time to set up the observer before the answers arrive.
  await school.faults({ readDelayMs: 500 });
  await exercise.click();
  // The answers have their place soon after they appear.
  await page.evaluate(
    (place) =>
      new MutationObserver((_changes, observer) => {
        // Ignores changes until the first answer is in the page, then stops observing, so just one
        // more tap follows.
        if (!document.querySelector('[role=radio]')) return;
        observer.disconnect();
        setTimeout(() => (document.elementFromPoint(...place) as HTMLElement).click(), 200);
      }).observe(document.body, { childList: true, subtree: true }),
    [x + width / 2, y + height / 2] as const,
  );
  await expect(choice(page, 'rainbow')).toBeVisible();
  await school.faults({ readDelayMs: 0 });
  await tapTwice(page, button(page, 'Skip'));
  // The second of three questions stands at 67. Had the second tap skipped too, the bar would be
  // further on.
  await expect(page.getByRole('progressbar', { name: 'Question' })).toHaveAttribute('aria-valuenow', '67');
  await expect(page.getByText('Try again!')).toBeHidden();
  expect(await school.collection(`${lesson4}/picture_description/activities`)).toEqual([]);
});

test('a second tap on the last answer leaves the verdict of a board, and a later one starts anew', async ({ page }) => {
  await openLesson(page, 'lesson_5');
  await page.getByRole('button', { name: /Matching/ }).click();
  const sheet = page.getByRole('dialog');
  const open = page.getByRole('button', { name: /Choose your answer$/ });
  for (const answer of ['tells stories', 'mends umbrellas', 'sells fish']) {
    // A filled place no longer ends in "Choose your answer", so the first match is the next empty
    // one. After three answers a single place is left, and the click below needs no first().
    await open.first().click();
    await sheet.getByRole('button', { name: answer }).click();
  }
  await open.click();
  await tapTwice(page, sheet.getByRole('button', { name: 'sells mangoes' }));
  await expect(sheet).toHaveCount(0);
  // The second tap falls on the finished board and must not clear it. Only the later tap does, and
  // all four places are open again.
  await expect(open).toHaveCount(0);
  await page.getByRole('button', { name: /tells stories/ }).click();
  await expect(open).toHaveCount(4);
});

test('a missing word that is stored as a number can be typed', async ({ page, school }) => {
  const exercise = 'resource_activities/english_5_sentence_completion_listening';
  // The gap holds the number 7, while the field gives the text "7". A strict comparison of the two
  // would call the right answer wrong.
  const block = [{ name: 'It opens at ' }, { name: 7, isFill: true }];
  await school.put({ [exercise]: { ...(await school.document(exercise)), questions: [{ key: 'q', block }] } });
  await openLesson(page, 'lesson_5');
  await page.getByRole('button', { name: /Sentence completion/ }).click();
  await page.getByLabel('Missing word').fill('7');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Well done!')).toBeVisible();
});

test('Back of the browser closes a sheet, and a board keeps what was sorted', async ({ page }) => {
  await openLesson(page, 'lesson_2');
  await page.getByRole('button', { name: /^4\. Word class/ }).click();
  await page.getByRole('button', { name: /^Place/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'library' }).click();
  // The sheet has its own step in the history: the first goBack closes it and leaves the board
  // with its word, the second leaves the board.
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('button', { name: /^Place\s*library$/ })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Activity types')).toBeVisible();
});
