/*
 * Walks through the app with Tab, Shift+Tab, arrows, Enter, Space and Escape, and checks where the
 * focus lands after each stretch. Each test starts with a remembered student, opens a page, puts
 * the focus on a known element and goes on from there. The steps build on one another: an added or
 * missing key press shifts the expectations that follow it. Most checks go through a locator for
 * `:focus`, which is looked up afresh at each use.
 */
import type { Page } from '@playwright/test';
import { MATHS, openClass, openClasswork } from './classroom';
import { expect, expectTab, openRoute, rememberAccount, test } from './school';

/**
 * A string has to be the whole name, so 'Back' does not find a longer label that contains it.
 * Playwright ignores `exact` for a regular expression.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** Presses the tab key so many times and returns what has the focus. */
async function tab(page: Page, times = 1) {
  for (let press = 0; press < times; press++) await page.keyboard.press('Tab');
  // This is a locator and not a fixed element: if the focus moves later, the same result points to
  // the new place.
  return page.locator(':focus');
}

test.beforeEach(({ context, school }) => rememberAccount(context, school, 'student_1001'));

test('keys get past the announcements, and turn them', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Notifications').focus();
  // The name is read as a string now, because the check below needs the one from before the turn.
  const announcement = await (await tab(page)).getAttribute('aria-label');
  await expect(await tab(page, 2)).toHaveAccessibleName('Next');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: announcement ?? '', exact: true })).toHaveCount(0);
  // The focus stayed on Next when the announcement turned, so a single Tab leaves this part of the
  // page.
  await expect(await tab(page)).toHaveAccessibleName('Semester');
});

test('keys stay in the page that is open, and find back to where they were', async ({ page }) => {
  await openClass(page, 'គណិតវិទ្យា');
  await page.getByRole('tab', { name: 'People' }).press('Enter');
  await button(page, 'Back').focus();
  await expect(await tab(page)).toHaveAttribute('type', 'search');
  await button(page, 'Tep Makara').press('Enter');
  await expect(page.getByPlaceholder('Write message...')).toBeVisible();
  // One Tab in the page just opened leads to its own Back, and not into the class that lies
  // beneath it.
  await expect(await tab(page)).toHaveAccessibleName('Back');
  await page.keyboard.press('Enter');
  await expect(button(page, 'Tep Makara')).toBeFocused();
});

test('on the way back through the classes, each comes out from behind what stays on top', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('radio', { name: 'All' }).click();
  // Waits for the content of the tab, so that the steps back begin when the classes are there. The
  // filter passes over copies that are not visible.
  await expect(page.getByText('Prak Sophorn').filter({ visible: true }).first()).toBeVisible();
  await page.getByRole('tab', { name: 'Home' }).focus();
  // The card of the campus stays there.
  const held = page.getByRole('button', { name: /Jasmine Campus/ });
  for (let press = 1; press < 10; press++) {
    await page.keyboard.press('Shift+Tab');
    // Both boxes are measured again after each press, since moving the focus can scroll the page.
    const [part, top] = [await page.locator(':focus').boundingBox(), await held.boundingBox()];
    // The focused part has to begin at or below the lower edge of the card. With a card at y 100
    // that is 60 high, a part at 160 passes and one at 150 is hidden by 10. The message tells
    // after which press it failed.
    expect(part!.y, `after ${press}`).toBeGreaterThanOrEqual(top!.y + top!.height);
  }
});

test('after a day was picked, keys go on from there', async ({ page }) => {
  await page.goto('/');
  await openRoute(page, 'LIST_ATTENDANCE');
  // The button carries the date it stands for, so the pattern fits any day, such as ', 1 December
  // 2026'. The same locator finds it before and after another day is picked.
  const day = page.getByRole('button', { name: /, \d+ \w+ \d{4}/ });
  // Repeats the press until the dialog shows, as a key may come before the page responds to it.
  // The short timeout inside lets a failed try end soon.
  await expect(async () => {
    await day.press('Enter');
    await expect(page.getByRole('dialog')).toBeVisible({ timeout: 1000 });
  }).toPass();
  // A date input takes its value in the form year-month-day, whatever form the page shows.
  await page.getByRole('dialog').locator('input').fill('2026-12-01');
  await button(page, 'Confirm').press('Enter');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(day).toBeFocused();
});

test('the sheet of a work keeps keys off what it shades, and Escape puts it down', async ({ page }) => {
  await openClass(page, 'គណិតវិទ្យា');
  await page.getByRole('tab', { name: 'Group' }).click();
  await page.getByRole('button', { name: /How tall is our school/ }).click();
  await page.getByRole('button', { name: /^Your Work/ }).press('Enter');
  await expect(await tab(page)).toHaveAttribute('placeholder', 'Remark');
  // The focus is on the remark in the sheet. Two steps back end on Back, without a stop at the
  // works that lie shaded between them.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(button(page, 'Back')).toBeFocused();
  await tab(page, 2);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: /^Your Work/ })).toBeFocused();
  // With the sheet down, the step before its button is a work of the list again. The same way led
  // past it while the sheet was up.
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByRole('button', { name: /Pythagoras/ })).toBeFocused();
});

test('an exercise is answered by keys alone, and never a question that is not seen', async ({ page }) => {
  await openClass(page, 'គណិតវិទ្យា');
  await button(page, 'Exercise').first().press('Enter');
  await button(page, 'Exercise').press('Enter');
  const last = page.getByRole('radio').last();
  await last.press('Space');
  await expect(last).toBeChecked();
  // Tab from the last radio in the document has to reach Help directly. If a further question
  // could take keys while out of sight, the focus would stop there.
  await expect(await tab(page)).toHaveAccessibleName(/Help$/);
  // Screen readers want one main area.
  await expect(page.locator('main main')).toHaveCount(0);
});

test('a window gives the focus to its first button, or to itself if only its shade closes it', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'More' }).click();
  await button(page, 'Scan my QR').press('Enter');
  // The window does not put the focus on Close at first; the next Tab gets there.
  await expect(page.getByRole('dialog').locator(':focus')).not.toHaveAccessibleName('Close');
  await expect(await tab(page)).toHaveAccessibleName('Close');
  await page.keyboard.press('Enter');
  await expect(button(page, 'Scan my QR')).toBeFocused();

  await openRoute(page, 'CONFIRM_CODE');
  await expect(page.getByRole('textbox')).toBeFocused();
  // No field is clicked: the keys go to whatever has the focus, which is the box checked above.
  // The sixth digit is enough to send the code, as no button is pressed before the answer appears.
  await page.keyboard.type('123456');
  await expect(page.getByRole('dialog')).toContainText('Access Denied');
  await expect(button(page, 'OK')).toBeFocused();
  // Tab comes round to the same button, so the focus cannot leave the window while it is open.
  await expect(await tab(page)).toHaveAccessibleName('OK');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('arrows lead from month to month of the attendance, and each comes into sight', async ({ page }) => {
  await page.goto('/');
  await openRoute(page, 'STUDENT_ATTENDANCE');
  // The page can hold several tab lists. The Khmer word for January picks the one with the months.
  const months = page.getByRole('tablist').filter({ hasText: 'មករា' }).getByRole('tab');
  await months.first().focus();
  await page.keyboard.press('End');
  await expect(months.last()).toBeFocused();
  // A ratio slightly below 1 allows for a fraction of a pixel that is cut off at the edge.
  await expect(months.last()).toBeInViewport({ ratio: 0.99 });
  await page.keyboard.press('Enter');
  await expect(months.last()).toHaveAttribute('aria-selected', 'true');
});

test('arrows lead from tab to tab, and only a press opens one', async ({ page }) => {
  await openClass(page, MATHS);
  const focused = page.locator(':focus');
  await page.getByRole('tab', { name: 'Lessons' }).press('ArrowRight');
  // Two arrows lead from Lessons past Discussion to Classwork. The page of Lessons has to stay
  // open until Space is pressed.
  await focused.press('ArrowRight');
  await expect(focused).toHaveAccessibleName('Classwork');
  await expectTab(page, 'Lessons');
  await focused.press('Space');
  await expectTab(page, 'Classwork');
  await focused.press('End');
  // End goes to the last tab, and one more arrow goes round to the first.
  await focused.press('ArrowRight');
  await expect(focused).toHaveAccessibleName('Lessons');
  // The focus was on Lessons while Classwork is open. Leaving the tabs and coming back leads to
  // the open tab, not to the one that was focused last.
  await focused.press('Shift+Tab');
  await expect(await tab(page)).toHaveAccessibleName('Classwork');

  await page.goBack();
  await page.getByRole('tab', { name: 'Account' }).press('ArrowLeft');
  await focused.press('Enter');
  await expectTab(page, 'Home');
});

test('arrows lead through the answers of a question, and choose none', async ({ page }) => {
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
  await button(page, 'Start').click();
  const question = page.getByRole('radiogroup').first();
  const answers = question.getByRole('radio');
  // Up from the first answer goes round to the last one.
  await answers.first().press('ArrowUp');
  await expect(answers.last()).toBeFocused();
  await answers.last().press('ArrowDown');
  await answers.first().press('ArrowDown');
  await expect(answers.nth(1)).toBeFocused();
  // Looks at the whole page, since browsers choose an option of a native radio group when an arrow
  // reaches it. Here that is left to Space.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await answers.nth(1).press('Space');
  await expect(answers.nth(1)).toBeChecked();
  // Now the first answer has the focus while the second is chosen. One Tab has to leave the whole
  // question, and the way back has to end on the chosen answer.
  await answers.nth(1).press('ArrowUp');
  await tab(page);
  await expect(question.locator(':focus')).toHaveCount(0);
  await page.keyboard.press('Shift+Tab');
  await expect(answers.nth(1)).toBeFocused();
});

test('back from the pages that an exercise opens, keys are where they were', async ({ page }) => {
  await page.goto('/');
  await expectTab(page, 'Home');
  await openRoute(page, 'MODULE_BY_LESSON', { lesson: 'lesson_4' });
  await page.getByRole('button', { name: /^1\. Multiple choice questions/ }).press('Enter');
  for (const [name, back] of [
    ['Dictionary', 'Back'],
    ['Help', 'Cancel'],
  ] as const) {
    const opener = button(page, name);
    // A handle keeps the very element that is drawn now, whereas `opener` would find whatever has
    // taken its place.
    const drawn = await opener.elementHandle();
    await opener.press('Enter');
    // The exchange below has to happen while the other page covers the button. Otherwise the focus
    // would be taken from it before it is left.
    await expect(opener).toBeHidden();
    // Meanwhile the page below may draw it anew.
    await drawn?.evaluate((part) => part.replaceWith(part.cloneNode(true)));
    // The page opened last comes last in the document, so `last` picks its button if those below
    // have one of the same name.
    await button(page, back).last().press('Enter');
    await expect(opener).toBeFocused();
  }
});

test('each card that keys reach comes into sight', async ({ page }) => {
  await page.goto('/');
  await expectTab(page, 'Home');
  await openRoute(page, 'BOOK_LIBRARY');
  await page.getByRole('button', { name: 'Search Books' }).focus();
  for (const genre of ['Novels', 'Science fiction', 'Science', 'Cooking']) {
    const card = await tab(page);
    await expect(card).toContainText(genre);
    // Being focused is not enough: a card further along the row has to be scrolled in nearly whole
    // by the Tab that reaches it.
    await expect(card).toBeInViewport({ ratio: 0.99 });
  }
  await button(page, 'The Kite That Would Not Sing').focus();
  for (const book of ['ដំរីតូច និងពពកក្រហម', 'Tuk-Tuk to Saturn', 'Why Is a Mango Sweet?']) {
    const card = await tab(page);
    await expect(card).toHaveAccessibleName(book);
    await expect(card).toBeInViewport({ ratio: 0.99 });
  }
});
