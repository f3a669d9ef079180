/*
 * Checks how pages look by measuring them: distances between boxes, computed colours and letters,
 * and labels that are cut off. Several tests hold something back, by delayed reads, kept socket
 * messages or a stopped font, in order to measure the page before and after it arrives. Such a
 * hold has to be in place before the page asks for the thing. `spaceAbove` and `placeholders` do
 * the measuring for more than one test.
 */
import type { BrowserContext, Locator, Page } from '@playwright/test';
import { strings } from '../app/foundation/translator';
import { ENGLISH, MATHS, openClass, openClasswork, startHomework } from './classroom';
import { button, expect, openRoute, rememberAccount, tab, test } from './school';

test.beforeEach(async ({ context, school }, { tags }) => {
  // The tag stands on the group at the end and reaches its tests through `tags`. The account has
  // to be set here, before a test opens its first page.
  if (tags.includes('@lecturer')) await rememberAccount(context, school, 'lecturer_t001', 'INSTRUCTOR');
  else await rememberAccount(context, school, 'student_1001');
});

test('in an exam only the picked option has a frame, also when the mouse rests on another one', async ({ page }) => {
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
  await button(page, 'Start').click();
  const [first, second, third] = [0, 1, 2].map((place) => page.getByRole('radio').nth(place));
  const frameOf = (option = first!) => option.evaluate((view) => getComputedStyle(view).borderTopColor);
  await second!.click();
  // Three options in three states: the second is picked, the first has the mouse on it, and the
  // third is left alone as the measure for the others.
  await first!.hover();
  // Waits until the effect of the mouse is drawn. Comparing frames before that would prove nothing
  // about it.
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
        // Counts just text that stands directly in the element. Otherwise each wrapper would count
        // as drawn because of the text somewhere inside it.
        const hasText = [...part.childNodes].some((node) => node.nodeType === Node.TEXT_NODE);
        // This is how a computed style gives a fully transparent ground, which nobody sees.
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
    // Polls, since the page may still be loading. The second argument names the case in the
    // report.
    await expect.poll(() => spaceAbove(page), first).toBe(24);
  }
});

/** What is being loaded, as people who see the page know it. */
const placeholders = (page: Page) => page.getByRole('progressbar').filter({ visible: true });

test('rows without a gap begin where their placeholders did, and those stand apart', async ({ page, school }) => {
  await page.goto('/');
  await expect(tab(page, 'Home')).toBeVisible();
  // The delay starts after the home page is there and is long enough to measure the placeholders
  // before the rows replace them.
  await school.faults({ readDelayMs: 3000 });
  for (const [route, text] of [
    ['LIST_NEWS', '412 books and a ramp'],
    ['GRADE_TRANSCRIPT', /^Monthly Grade/],
  ] as const) {
    await openRoute(page, route, { type: '' });
    const rows = placeholders(page).locator('> div > div');
    await expect(rows).toHaveCount(6);
    const [first, second] = [await rows.nth(0).boundingBox(), await rows.nth(1).boundingBox()];
    // From the lower edge of the first row to the upper edge of the second. With the first at y
    // 100 and 60 high, the second has to begin at 172.
    expect(second!.y - first!.y - first!.height).toBe(12);
    expect(await spaceAbove(page)).toBe(24);
    await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
    // Measured again with the real rows in place: the same distance means that nothing jumped when
    // they came.
    expect(await spaceAbove(page)).toBe(24);
  }
});

test('what stands above rows without a gap does not touch them', async ({ page, school }) => {
  await page.goto('/');
  await expect(tab(page, 'Home')).toBeVisible();
  await school.faults({ readDelayMs: 3000 });
  await openRoute(page, 'GRAMMAR_IN_USE');
  // The parent of the input is measured, as it is the box that surrounds the field.
  const field = await page.getByPlaceholder('Grammar In Use').locator('..').boundingBox();
  const row = await placeholders(page).locator('> div > div').first().boundingBox();
  expect(row!.y - field!.y - field!.height).toBe(12);
});

/** Keeps back what the device asks of the school, if it has this text in it, until the result is called. */
async function holdBack(context: BrowserContext, text: string) {
  const held: (() => void)[] = [];
  let isSlow = true;
  // The route has to be set before the page connects, because a socket that is open already is not
  // caught.
  await context.routeWebSocket(/.*/, (socket) => {
    const school = socket.connectToServer();
    // Once this handler is set, Playwright no longer passes on what the page sends, so each
    // message has to be sent from here. Answers of the school still go through by themselves.
    socket.onMessage((asked) => {
      if (isSlow && asked.includes(text)) held.push(() => school.send(asked));
      else school.send(asked);
    });
  });
  return () => {
    // Comes first, so that later messages are not held any more. Those kept so far then go out in
    // the order in which they were asked.
    isSlow = false;
    held.forEach((send) => send());
  };
}

for (const [what, text] of [
  ['receipts', 'isHeader'],
  ['sum', 'payment_discount'],
] as const) {
  test(`a bill whose ${what} still has to come does not look like all that there is`, async ({ context, page }) => {
    const letThrough = await holdBack(context, text);
    await page.goto('/');
    await expect(tab(page, 'Home')).toBeVisible();
    // The second time the device knows what is unpaid, and nothing else of the list.
    await expect(async () => {
      // Another page is opened in between, so that each try opens the bill anew.
      await openRoute(page, 'EVENT');
      await openRoute(page, 'STUDENT_INVOICE');
      await expect(page.getByText('Unpaid').last()).toBeVisible({ timeout: 1000 });
    }).toPass();
    // What has arrived is shown, and one placeholder stands for the part that is held back.
    await expect(placeholders(page)).toHaveCount(1);
    letThrough();
    await expect(page.getByText('$295.50')).toBeVisible();
    await expect(page.getByText(/Tuition Fee Invoice No/).first()).toBeVisible();
    await expect(placeholders(page)).toHaveCount(0);
  });
}

test('a page without a connection says so once, and not in each of its cards too', async ({ page, school }) => {
  await page.goto('/');
  await expect(tab(page, 'Home')).toBeVisible();
  await openRoute(page, 'STUDENT_INVOICE');
  // The bill has to be loaded before the line goes, so that the cards are there when the notice is
  // counted.
  await expect(page.getByText('$295.50')).toBeVisible();
  await school.faults({ offline: true });
  await expect(page.getByText('There is no connection to the school.').filter({ visible: true })).toHaveCount(1);
  await school.faults({ offline: false });
});

test('a text stays where it is when the icon above it arrives', async ({ page }) => {
  let letThrough = () => {};
  // The function given to a Promise runs at once, so `letThrough` is set before the route can need
  // it.
  const free = new Promise<void>((resolve) => (letThrough = resolve));
  await page.route(/Ionicons.*woff2/, async (route) => {
    await free;
    await route.continue();
  });
  await openClass(page, MATHS);
  const tile = page.getByRole('button', { name: 'Lessons' }).first();
  const text = tile.getByText('Lessons');
  const before = await text.boundingBox();
  // An icon of this font is a character in the tile, so the text content changes when the icon is
  // drawn.
  const signs = () => tile.evaluate((view) => view.textContent);
  const withoutIcon = await signs();
  letThrough();
  await expect.poll(signs).not.toBe(withoutIcon);
  // Place and size both have to be equal, so room for the icon must have been kept before the font
  // came.
  expect(await text.boundingBox()).toEqual(before);
});

test('buttons on the colour of a question can be read', async ({ page }) => {
  await openClasswork(page, ENGLISH, /pen friend/);
  await startHomework(page);
  await button(page, 'Next').click();
  for (const name of ['Attach file', 'Submit answers']) {
    await expect(button(page, name)).toHaveCSS('background-color', 'rgb(255, 255, 255)');
  }
});

test('a day is typed in the same letters as everything else', async ({ page }) => {
  const letters = (field: Locator) =>
    field.evaluate((input) => {
      const { color, fontFamily, fontSize } = getComputedStyle(input);
      // The frame is read from the parent, as the input itself does not draw it.
      return { color, fontFamily, fontSize, frame: getComputedStyle(input.parentElement!).border };
    });
  await page.goto('/');
  await expect(tab(page, 'Home')).toBeVisible();
  await openRoute(page, 'SEARCH_BOOK');
  const usual = await letters(page.getByRole('searchbox').last());
  await openRoute(page, 'LIST_ATTENDANCE');
  await page.getByRole('button', { name: /20\d\d/ }).click();
  // The search field of another page is the measure: colour, font, size and frame all have to
  // agree.
  await expect.poll(() => letters(page.getByLabel('Attendance').last())).toEqual(usual);
});

test.describe('in the smallest window', { tag: '@lecturer' }, () => {
  test.use({ viewport: { width: 320, height: 640 } });
  for (const language of ['en', 'kh'] as const) {
    test.describe(() => {
      test.use({ language });
      test(`a lecturer reads each label in full, in ${language}`, async ({ page }) => {
        await page.goto('/');
        await tab(page, strings('account')).click();
        await page
          .getByRole('button', { name: language === 'en' ? 'Mathematics' : MATHS })
          .first()
          .click();
        for (const label of [
          'attendance',
          'assignLesson',
          'classwork',
          'conference',
          'material',
          'discussion',
        ] as const) {
          const text = page.getByText(strings(label), { exact: true }).filter({ visible: true }).last();
          await expect(text).toBeVisible();
          // `scrollWidth` is the width the text needs and `clientWidth` the width it has. A label
          // that needs 120 in a box of 96 gives 24 and is cut off, while 0 means that it fits.
          await expect.poll(() => text.evaluate((part) => part.scrollWidth - part.clientWidth), label).toBe(0);
        }
      });
    });
  }
});
