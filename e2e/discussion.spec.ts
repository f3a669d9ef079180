/*
 * Acts out what one or more people do in the discussion, the chats and the comments of a class,
 * and compares their screens with the records behind them. openPage gives a student a separate
 * browser context and returns once the wanted tab has been clicked. The school fixture is the
 * other half: tests put records into it before a page opens, read them back to count what was
 * really written, and switch faults on and off between two steps. The order of these calls
 * therefore decides what a page meets. The contexts are closed after each test.
 */
import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { signIn } from './accounts';
import { MATHS, openClass, openChild } from './classroom';
import { anotherDevice, button, expect, minutes, rememberAccount, type School, test, time } from './school';

const CLASS = 'academic_year/school_year_12/schedules/class_math_8a';
const POSTS = `${CLASS}/discussion`;
const PHOTOS = ['library', 'classroom', 'schoolyard'].map(
  (name) => `local-cloud/school/files/samples/photo-${name}.jpg`,
);

/** Opens a tab of the class for a student with their own device. */
async function openPage(
  browser: Browser,
  school: School,
  uid: string,
  tab: 'Discussion' | 'People',
  options?: BrowserContextOptions,
) {
  const device = await anotherDevice(browser, options);
  // The account has to be in the context before the page loads, since no sign-in follows here.
  await rememberAccount(device, school, uid);
  const page = await device.newPage();
  const visits = async () => (await school.collection(`${CLASS}/audit_trail`)).length;
  // Counted before the class opens. Taken later, the number could already include this visit, and
  // the poll below would wait for a second one.
  const before = await visits();
  await openClass(page, MATHS);
  // The visit is recorded now, so the app writes nothing more by itself.
  await expect.poll(visits).toBeGreaterThan(before);
  await page.getByRole('tab', { name: tab }).click();
  return page;
}

async function pick(page: Page, files: readonly string[]) {
  // The wait begins before the click, because the chooser may open during it and the event would
  // be missed. Only the result is awaited afterwards.
  const picker = page.waitForEvent('filechooser');
  await button(page, 'Photo').last().click();
  await (await picker).setFiles([...files]);
}

/**
 * Looks at the stored posts, not at the screen, so that a length of 1 proves a text was written
 * once.
 */
const newPosts = async (school: School, text: string) =>
  (await school.collection(POSTS)).filter(({ fields }) => fields.discussion === text);

// The browser outlives a single test, so devices opened by hand would still be running in the next
// one. This hook also runs when a test has failed.
test.afterEach(async ({ browser }) => {
  for (const device of browser.contexts()) await device.close();
});

test('a post with photos reaches the class, and an answer comes back by itself', async ({ browser, school }) => {
  const rithy = await openPage(browser, school, 'student_1001', 'Discussion');
  const sreymom = await openPage(browser, school, 'student_1002', 'Discussion');
  await expect(sreymom.getByText('Team Romduol needs one')).toBeVisible();

  await button(rithy, 'Photo').click();
  await expect(rithy.getByRole('textbox')).toBeFocused();
  // The keyboard types into whatever has the focus, so the field must have it first. Read as
  // markup, the text would break off at the "<".
  await rithy.keyboard.type('If x<y, who is first?');
  await pick(rithy, PHOTOS);
  await expect(rithy.getByRole('button', { name: /^Remove Photo/ })).toHaveCount(3);
  // Both clicks of the double click reach for the same post, and the count below still has to be
  // one.
  await button(rithy, 'Post').dblclick();
  await expect(rithy.getByText('If x<y, who is first?')).toBeVisible();
  await expect(rithy.getByText('+1', { exact: true })).toBeVisible();
  expect(await newPosts(school, 'If x<y, who is first?')).toHaveLength(1);

  // The list of the other student does not take in the post until Refresh is pressed. The comment
  // further down is different: it has to arrive with no action on the receiving side.
  await expect(sreymom.getByText('If x<y, who is first?')).toHaveCount(0);
  await button(sreymom, 'Refresh').click();
  await sreymom.getByText('If x<y, who is first?').click();
  // The author opens the post before the comment is sent, so that it can only appear there by
  // itself.
  await rithy.getByText('If x<y, who is first?').click();
  await expect(button(sreymom, 'Photo 3')).toBeAttached();
  await expect(button(sreymom, 'Send')).toBeDisabled();
  await sreymom.getByPlaceholder('Write a comment...').fill('I am!');
  await button(sreymom, 'Send').click();
  await expect(rithy.getByText('I am!')).toBeInViewport();
  await expect(sreymom.getByPlaceholder('Write a comment...')).toHaveValue('');
});

test('a parent who has just signed in reads what the class writes, and can’t write', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'PARENT', '012000101');
  await openChild(page);
  await page.getByRole('button', { name: /^Mathematics/ }).click();
  await page.getByRole('tab', { name: 'Discussion' }).click();
  await expect(page.getByText('Team Romduol needs one')).toBeVisible();
  for (const name of ["What's on your mind?", 'Photo', 'Voice', 'Videos', 'Camera']) {
    await expect(button(page, name)).toBeDisabled();
  }
  // Reading stays possible for a parent: the comments open, but the field to write one is missing
  // altogether instead of being disabled.
  await button(page, 'Comment').first().click();
  await expect(page.getByRole('heading', { name: 'Comment' })).toBeVisible();
  await expect(page.getByPlaceholder('Write a comment...')).toHaveCount(0);
  // The opened comments may have a Back as well as the page below them, and a click on two matches
  // fails. The last one closes the comments, and the next line leaves the class.
  await button(page, 'Back').last().click();
  await button(page, 'Back').click();
  await expect(page.getByText('Hello! Sovann Rithy')).toBeVisible();
});

test('what does not go out stays for another try', async ({ browser, school }) => {
  const page = await openPage(browser, school, 'student_1001', 'Discussion');
  await button(page, 'Photo').click();
  await expect(page.getByRole('textbox')).toBeFocused();
  await page.keyboard.type('Our library');
  await pick(page, PHOTOS.slice(0, 2));
  // With the writes failing too, nothing of the post gets through, so the text must still stand in
  // the field after the message.
  await school.faults({ failUploads: 1, failWrites: 9 });
  await button(page, 'Post').click();
  await expect(page.getByRole('dialog')).toContainText('Your post is failed');
  await button(page, 'OK').click();
  await expect(page.getByRole('textbox')).toHaveValue('Our library');

  // Now only an upload fails. The text goes out and the field empties, while of the two photos the
  // one named in the alert stays behind with its Remove button.
  await school.faults({ failUploads: 1, failWrites: 0 });
  await button(page, 'Post').click();
  await expect(page.getByRole('alert')).toContainText('photo-library.jpg');
  await expect(page.getByRole('textbox')).toHaveValue('');
  await expect(page.getByRole('button', { name: /^Remove Photo/ })).toHaveCount(1);
  // The field is empty by now, so this sends just the photo that was left. The text must not go
  // along again, hence still one record with it.
  await button(page, 'Post').click();
  await expect(page.getByText('Our library')).toBeVisible();
  expect(await newPosts(school, 'Our library')).toHaveLength(1);
});

test('a post shows where it was written, with a second tab open too', async ({ browser, school }) => {
  const page = await openPage(browser, school, 'student_1001', 'Discussion');
  // A tab in the same context shares its storage and account with the first one. Another openPage
  // would make a separate device of it.
  const other = await page.context().newPage();
  await openClass(other, MATHS);
  for (const text of ['One for all', 'All for one']) {
    await button(page, "What's on your mind?").click();
    await expect(page.getByRole('textbox')).toBeFocused();
    await page.keyboard.type(text);
    await button(page, 'Post').click();
    // Once the field is gone, the text found next can only be that of the post in the list.
    await expect(page.getByRole('textbox')).toHaveCount(0);
    await expect(page.getByText(text)).toBeVisible();
    expect(await newPosts(school, text)).toHaveLength(1);
  }
});

/** A message in the list. The latest one is also told to screen readers. */
const saidTo = (page: Page, text: string) => page.getByTestId('list').last().getByText(text, { exact: true });

test('two students write to each other', async ({ browser, school }) => {
  const rithy = await openPage(browser, school, 'student_1001', 'People');
  const makara = await openPage(browser, school, 'student_1007', 'People');
  await rithy.getByPlaceholder('Search').fill('makara');
  await rithy.getByRole('button', { name: 'Tep Makara' }).click();
  await makara.getByRole('button', { name: 'Sovann Rithy' }).click();
  await expect(rithy.getByText('Say hello to Classmate.')).toBeVisible();
  await button(rithy, 'Say hello').click();
  await expect(saidTo(makara, 'Hello')).toBeVisible();

  const field = makara.getByPlaceholder('Write message...');
  await field.fill('Football at four?');
  await field.press('Enter');
  await expect(field).toHaveValue('');
  await expect(saidTo(rithy, 'Football at four?')).toBeVisible();

  await school.faults({ failWrites: 9 });
  await field.fill('Bring the ball.');
  await field.press('Enter');
  await expect(makara.getByRole('dialog')).toContainText('Send failed');
  await school.faults({ failWrites: 0 });
  await button(makara, 'OK').click();
  // What could not be sent is back in the field, so Enter alone is enough for the next try.
  await expect(field).toHaveValue('Bring the ball.');
  await field.press('Enter');
  await expect(saidTo(rithy, 'Bring the ball.')).toBeVisible();

  // Screen readers read out what is new here, also when somebody says the same again.
  const heard = rithy.getByRole('status').getByText('Bring the ball.');
  // Holds on to the element itself. The second message has the same words, so a look at the text
  // could not tell whether anything new was put there; that the old element leaves the document
  // does.
  const first = await heard.elementHandle();
  await field.fill('Bring the ball.');
  await field.press('Enter');
  await expect.poll(() => first?.evaluate(({ isConnected }) => isConnected)).toBe(false);
  await expect(heard).toHaveCount(1);
});

test('an answer from abroad appears on both sides of a busy chat', async ({ browser, school }) => {
  // The Swedish format runs from the year down to the second. Without the other characters it is a
  // number that grows with time: 09:05:07 ends in 090507. A key made from London time would be six
  // or seven hours behind it.
  const page_key = Number(new Date().toLocaleString('sv', { timeZone: 'Asia/Phnom_Penh' }).replace(/\D/g, ''));
  // A chat is stored twice, once below each of the two students, so the 60 messages become 120
  // records.
  const rooms = ['student_1001/chat_rooms/student_1007', 'student_1007/chat_rooms/student_1001'];
  // All of them share one page_key, so the key alone gives no order among them, and the answer has
  // to be found beyond a whole crowd of equals.
  const messages = Array.from({ length: 60 }, (_, at) => ({
    key: `message${at}`,
    page_key,
    chatText: 'Who comes?',
    files: [],
    date_created: time(Date.now() - minutes(1)),
  }));
  const places = rooms.flatMap((room) => messages.map((one) => [`students/${room}/chats/${one.key}`, one]));
  await school.put(Object.fromEntries(places));
  const rithy = await openPage(browser, school, 'student_1001', 'People');
  const makara = await openPage(browser, school, 'student_1007', 'People', { timezoneId: 'Europe/London' });
  await rithy.getByRole('button', { name: 'Tep Makara' }).click();
  await makara.getByRole('button', { name: 'Sovann Rithy' }).click();
  await expect(saidTo(rithy, 'Who comes?').last()).toBeVisible();
  await makara.getByPlaceholder('Write message...').fill('I do!');
  await makara.keyboard.press('Enter');
  await expect(saidTo(rithy, 'I do!')).toBeVisible();
  await expect(saidTo(makara, 'I do!')).toBeVisible();
});

/**
 * Copies the first stored post and gives each copy its own key, number and text. With no post
 * there, the copies have these three fields only. The numbers rise with age reversed: of 60
 * copies, Post 59 counts as the newest and Post 0 as the oldest.
 */
async function addOlderPosts(school: School, count: number) {
  const [{ fields: first } = { fields: {} }] = await school.collection(POSTS);
  const older = Array.from({ length: count }, (_, at) => ({
    ...first,
    key: `old${at}`,
    page_key: at,
    discussion: `Post ${at}`,
  }));
  await school.put(Object.fromEntries(older.map((fields) => [`${POSTS}/${fields.key}`, fields])));
}

test('a list loads its next posts where somebody waits for them, and does not run on', async ({ browser, school }) => {
  await addOlderPosts(school, 60);
  const page = await openPage(browser, school, 'student_1001', 'Discussion');
  const list = page.getByTestId('list').filter({ visible: true });
  await expect(page.getByText('Team Romduol needs one')).toBeVisible();
  // Slows down reading after the first posts are there, so that the placeholder stays long enough
  // to be scrolled to.
  await school.faults({ readDelayMs: 1200 });
  // The wheel turns what lies under the pointer, so the pointer has to be over the list.
  await page.mouse.move(195, 500);
  // Down to where only the placeholder is in view.
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    const last = page.getByText(/^Post \d+$/).last();
    // A bottom edge below zero means that even the last loaded post has left the screen at the
    // top. The short timeout keeps a try from holding up the next turn of the wheel.
    expect(await last.evaluate((post) => post.getBoundingClientRect().bottom, null, { timeout: 100 })).toBeLessThan(0);
  }).toPass({ intervals: [50] });
  await page.waitForTimeout(200);
  const place = () => list.evaluate((element) => element.scrollTop);
  const before = await place();
  // Runs inside the page and accepts a post only if it is in view from top to bottom.
  const inSight = (post: Element) => {
    const { top, bottom } = post.getBoundingClientRect();
    return top > 0 && bottom < innerHeight;
  };
  await expect(async () => {
    const posts = await page.getByText(/^Post \d+$/).elementHandles();
    expect(await Promise.all(posts.map((post) => post.evaluate(inSight)))).toContain(true);
  }).toPass();
  // Longer than three delayed reads of 1200 ms, so a list that keeps loading by itself would have
  // moved on by then.
  await page.waitForTimeout(4000);
  // A picture above may still have changed its height.
  expect(Math.abs((await place()) - before)).toBeLessThan(300);
});

test('who reads further down stays there while their own post goes out', async ({ browser, school }) => {
  await addOlderPosts(school, 20);
  const page = await openPage(browser, school, 'student_1001', 'Discussion');
  const read = page.getByText('Post 12', { exact: true });
  // Each failed try scrolls 800 further down and never up, so it has to start above the post.
  const readOn = () =>
    expect(async () => {
      await page.mouse.move(195, 500);
      await page.mouse.wheel(0, 800);
      await expect(read).toBeInViewport({ timeout: 200 });
    }).toPass();
  await readOn();
  await page.mouse.wheel(0, -99_999);
  // Without a line the post shows in the list but is not stored yet. That leaves time to scroll
  // away before it goes out.
  await school.faults({ offline: true });
  await button(page, "What's on your mind?").click();
  await page.keyboard.type('From the bus');
  await button(page, 'Post').click();
  await expect(page.getByText('From the bus')).toBeVisible();
  await readOn();
  // Taken while the post still waits, so it belongs to the list as it was before the line
  // returned.
  const before = await read.elementHandle();
  await school.faults({ offline: false });
  await expect.poll(() => newPosts(school, 'From the bus')).toHaveLength(1);
  await page.waitForTimeout(1000);
  // A list that begins anew would fill up again, and may end where it was.
  expect(await before!.evaluate(({ isConnected }) => isConnected)).toBe(true);
  await expect(read).toBeInViewport();
});

test('new comments are in sight at once, however long the talk below a post or lesson is', async ({
  browser,
  school,
}) => {
  // Gives the path of the record with the highest page_key. The collection must not be empty, or
  // the path ends in "undefined".
  const newest = async (path: string) => {
    const all = await school.collection(path);
    return `${path}/${all.toSorted((a, b) => Number(b.fields.page_key) - Number(a.fields.page_key))[0]?.id}`;
  };
  const places = [await newest(POSTS), await newest(`${CLASS}/materials`)];
  const comments = Array.from({ length: 40 }, (_, at) => ({
    key: `old${at}`,
    page_key: at,
    comment: 'On and on. '.repeat(at % 4 ? 1 : 60),
    created_date: time(at),
    created_at: time(at),
  }));
  const entries = places.flatMap((place) => comments.map((fields) => [`${place}/comments/${fields.key}`, fields]));
  await school.put(Object.fromEntries(entries));
  // The clock of the last one's author is fast.
  const last = await newest(`${places[0]}/comments`);
  // Comments written within the next ten minutes carry an earlier date than this one, and must
  // come into sight all the same.
  await school.put({ [last]: { ...(await school.document(last)), created_date: time(Date.now() + minutes(10)) } });

  const page = await openPage(browser, school, 'student_1001', 'Discussion');
  const writeTwo = async () => {
    for (const text of ['My first', 'My second']) {
      await page.getByPlaceholder('Write a comment...').fill(text);
      await button(page, 'Send').click();
      // The ratio of 1 asks for the whole comment, not just an edge of it. The second text shows
      // that this also works right after another one.
      await expect(page.getByText(text, { exact: true })).toBeInViewport({ ratio: 1 });
    }
  };
  await page.getByText('Team Romduol needs one').click();
  await expect(page.getByText(/^On and on/).last()).toBeAttached();
  // Long enough to scroll to the end, which only a new comment may cause.
  await page.waitForTimeout(1000);
  await expect(page.getByText('Team Romduol needs one').last()).toBeInViewport();
  await writeTwo();
  await button(page, 'Back').last().click();
  await page.getByRole('tab', { name: 'Lessons' }).click();
  await button(page, 'Comment').filter({ visible: true }).first().click();
  await writeTwo();
});

test('a list that was still moving when a post opened stands where it was', async ({ browser, school }) => {
  await addOlderPosts(school, 40);
  const page = await openPage(browser, school, 'student_1001', 'Discussion');
  await page.mouse.move(195, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(page.getByText('Post 10', { exact: true })).toBeAttached({ timeout: 200 });
  }).toPass();
  // Scrolls to the button first, so that both taps follow at once.
  await button(page, 'Comment').last().click();
  await expect(page.getByPlaceholder('Write a comment...')).toBeVisible();
  // Where the list stops differs from run to run, so the post that opened is read from the screen
  // and looked for again after Back.
  const post = await page
    .getByText(/^Post \d+$/)
    .filter({ visible: true })
    .innerText();
  await page.waitForTimeout(300);
  await button(page, 'Back').last().click();
  await expect(page.getByText(post, { exact: true })).toBeInViewport();
});
