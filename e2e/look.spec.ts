import type { Page } from '@playwright/test';
import { MATHS, openClass, openClasswork } from './classroom';
import { button, expect, openRoute, rememberAccount, test } from './school';

test.beforeEach(({ context, school }) => rememberAccount(context, school, 'student_1001'));

test('in an exam only the picked option has a frame, also when the mouse rests on another one', async ({ page }) => {
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
  await button(page, 'Start').click();
  const [first, second, third] = [0, 1, 2].map((place) => page.getByRole('radio').nth(place));
  const frameOf = (option = first!) => option.evaluate((view) => getComputedStyle(view).borderTopColor);
  await second!.click();
  await first!.hover();
  await expect(first!).not.toHaveCSS('background-image', 'none');
  await expect(third!).toHaveCSS('background-image', 'none');
  await expect.poll(async () => (await frameOf(second)) !== (await frameOf(third))).toBe(true);
  expect(await frameOf(first)).toBe(await frameOf(third));
});

/** The distance from the bar of the page to the first thing that shows in its list. */
const spaceAbove = (page: Page) =>
  page
    .getByTestId('list')
    .filter({ visible: true })
    .last()
    .evaluate((list) => {
      const edge = list.getBoundingClientRect().top;
      const isDrawn = (part: Element) => {
        const { backgroundColor, backgroundImage } = getComputedStyle(part);
        const hasText = [...part.childNodes].some((node) => node.nodeType === Node.TEXT_NODE);
        const hasGround = backgroundColor !== 'rgba(0, 0, 0, 0)' || backgroundImage !== 'none';
        return (hasText || hasGround || part.matches('img, svg')) && !part.closest('[aria-label=Refresh]');
      };
      const parts = [...list.querySelectorAll('*')].filter(isDrawn).map((part) => part.getBoundingClientRect());
      // The colour of a class also goes on above its page.
      return Math.round(
        Math.min(...parts.filter(({ top, height }) => height && top >= edge).map(({ top }) => top - edge)),
      );
    });

test('the content of a page begins at the same height, whatever it begins with', async ({ page }) => {
  await openClass(page, MATHS);
  for (const [route, first] of [
    ['CLASS_TAB', 'the head of the class'],
    ['DISCUSSION_TAB', 'a header below the button that refreshes'],
    ['PEOPLE_TAB', 'rows'],
    ['GRADE', 'a header without rows'],
    ['BOOK_SECTION', 'a header, and rows without a gap'],
    ['EVENT', 'rows with a wide gap'],
  ] as const) {
    await openRoute(page, route);
    await expect.poll(() => spaceAbove(page), first).toBe(24);
  }
});
