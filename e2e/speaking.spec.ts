import type { Page } from '@playwright/test';
import { button, expect, openRoute, rememberAccount, type School, tab, test } from './school';

declare const app: { say: (alternatives: readonly string[]) => void };

const lessons = 'students/student_1001/admissions/admission_1001_english_b1/levels/explorer/lessons';
const resultOf = (school: School, lesson: number, kind: string) =>
  school.document(`${lessons}/lesson_${lesson}/activity_types/${kind}/activities/english_${lesson}_${kind}_speaking`);

test.beforeEach(({ context, school }) => rememberAccount(context, school, 'student_1001'));

async function openExercise(page: Page, lesson: number, name: string) {
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  await openRoute(page, 'MODULE_BY_LESSON', { lesson: `lesson_${lesson}` });
  await page.getByRole('button', { name }).click();
}

/** Holds the microphone while one of these texts is said. */
async function speak(page: Page, ...alternatives: string[]) {
  const microphone = button(page, 'Hold to speak');
  await expect(microphone).toBeEnabled();
  await microphone.hover();
  // An iPhone would end the hold if the finger rested on a picture.
  await expect(page.locator('img:hover')).toHaveCount(0);
  await page.mouse.down();
  await page.waitForTimeout(400);
  if (alternatives.length) await page.evaluate((said) => app.say(said), alternatives);
  await page.mouse.up();
}

test('a sentence is heard, said and judged, and its latest try counts', async ({ page, school }) => {
  await openExercise(page, 3, 'Sentence pronunciation');
  await expect(button(page, 'Hold to speak')).toBeDisabled();
  await speak(page);
  await speak(page, 'the river is wide', 'the river is wide and calm today');
  await expect(page.getByText('Well done!')).toBeVisible();
  const stored = () => resultOf(school, 3, 'sentence_pronunciation');
  await expect.poll(stored).toMatchObject({ totalCompleted: 100 / 3, totalCorrect: 100 / 3 });
  await speak(page, 'the river');
  await expect.poll(stored).toMatchObject({ totalCorrect: 0, subActivityRef: [{ score: 0, remainingScore: 100 }] });
});

test('a student talks with Makara to the end, and looks up a word on the way', async ({ page, school }) => {
  await openExercise(page, 1, 'Conversation');
  await speak(page, 'good evening teacher');
  await button(page, 'Continue').click();
  await speak(page, 'the river is wide and calm');
  await expect(page.getByText('We read a story every evening.')).toBeVisible();

  await page.getByRole('button', { name: 'A morning in class' }).click();
  await button(page, 'window').click();
  await expect(page.getByText('Definition of window')).toBeVisible();
  await page.getByRole('button', { name: /^\[win-doh\]/ }).click();
  await expect(page.getByText('/ˈwɪndəʊ/')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(button(page, 'window')).toBeFocused();
  await page.keyboard.press('Escape');

  const before = Date.now();
  await speak(page, 'we read a story every evening');
  await expect(button(page, 'Next')).toBeVisible();
  await expect
    .poll(async () => ((await resultOf(school, 1, 'conversation')).endDate as { $time: number }).$time)
    .toBeGreaterThan(before);
});

for (const [fault, answer] of [
  ['could not be fetched', { status: 404 }],
  ['was replaced by a sign-in page', { contentType: 'text/html', body: '<h1>Welcome to our Wi-Fi</h1>' }],
] as const) {
  test(`a recording that ${fault} can be tried again`, async ({ context, page }) => {
    const sound = /listening-library/;
    await context.route(sound, (route) => route.fulfill(answer));
    await openExercise(page, 4, 'Multiple choice questions');
    await expect(button(page, 'Try again')).toBeVisible();
    await context.unroute(sound);
    await button(page, 'Try again').click();
    await expect(button(page, 'Play')).toBeVisible();
  });
}
