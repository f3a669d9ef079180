/*
 * Follows books from search to reader, and the reading record of two students who use one device
 * in turn. The first test arranges for answers and downloads to arrive late and checks that the
 * page goes by what was asked last. The second changes data of the student who has left and
 * expects no sign of it in the page of the next one.
 */
import { signIn, signOut } from './accounts';
import { button, expect, expectTab, openRoute, test } from './school';

const KITE = 'The Kite That Would Not Sing';

test('a book is found, fetched once and read; one that was left opens nothing', async ({ page, school }) => {
  const fetched: string[] = [];
  page.on('request', (request) => void (request.url().includes('.epub') && fetched.push(request.url())));
  await page.goto('/');
  await expectTab(page, 'Home');
  await openRoute(page, 'BOOK_LIBRARY');
  await button(page, 'Search Books').click();
  const field = page.getByPlaceholder('Search Books');

  // The answer for the first letter arrives after that for the whole word.
  await school.faults({ readDelayMs: 5000 });
  await field.fill('r');
  // Long enough for the search to send 'r' while the delay is in force. The delay ends before
  // 'kite' is typed, so the later question is answered first.
  await page.waitForTimeout(1300);
  await school.faults({ readDelayMs: 0 });
  await field.fill('kite');
  const first = page.getByTestId('list').getByRole('button').first();
  await expect(first).toContainText(KITE);
  // The answer for 'r' was asked for before this wait and is held for 5000 ms, so it arrives
  // before the list is checked again.
  await page.waitForTimeout(5000);
  await expect(first).toContainText(KITE);

  await first.click();
  for (const time of ['first', 'second']) {
    await button(page, 'Read Now').click();
    await expect(page.locator('iframe'), time).toHaveCount(1);
    await page.goBack();
  }
  // The book was opened twice, so the second reading did not load it from the network.
  expect(fetched).toHaveLength(1);
  await button(page, 'Cancel').last().click();

  let arrive = () => {};
  await page.route(/\.epub/, async (route) => {
    // Holds the download until `arrive` is called. Before a request gets here, calling `arrive`
    // does nothing.
    await new Promise<void>((resolve) => (arrive = resolve));
    await route.continue();
  });
  await field.fill('robot');
  await page.getByTestId('list').getByText('My Robot Is Afraid of Chickens').click();
  await button(page, 'Read Now').click();
  await expect(button(page, 'Download...')).toBeVisible();
  await button(page, 'Cancel').last().click();
  arrive();
  // Leaves time for a reader that the late book might still open.
  await page.waitForTimeout(1000);
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('on one device, nobody sees what another student reads', async ({ page, school }) => {
  await page.goto('/');
  await signIn(page, 'STUDENT', '1001');
  await expect(page.getByText('Sovann Rithy').first()).toBeVisible();
  await openRoute(page, 'BOOK_CLUB');
  await expect(button(page, 'Continue Reading')).toBeVisible();
  await expect(page.getByText('1200', { exact: true })).toBeVisible();
  await page.goBack();

  await signOut(page);
  await signIn(page, 'STUDENT', '1002');
  await expect(page.getByText('Keo Sreymom').first()).toBeVisible();
  await openRoute(page, 'BOOK_CLUB');
  await expect(button(page, 'Assignment')).toBeVisible();
  const former = await school.document('student_HVQ/student_1001');
  // The first student's record changes while the second is signed in. If the page still listened
  // to it, the new title would show up.
  await school.put({ 'student_HVQ/student_1001': { ...former, currentBook: { name: 'Another book' } } });
  await page.waitForTimeout(1000);
  await expect(page.getByText(/Status & Ranking|Another book/)).toHaveCount(0);
  const { assessment } = await school.document('student_HVQ/student_1002');
  expect(Object.values(assessment as object)).toEqual([0, 0, 0, 0, 0, 0]);
});
