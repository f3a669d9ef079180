/*
 * Reads books in the app, some from the school and some built here, to see that they keep their
 * place, turn pages, follow links, run no scripts and recover from a broken file. `bookOf` packs
 * chapters into a small EPUB, which a route then hands out in place of the real file. `seen` is
 * how most tests look at the result: it gives the words that lie within the window, so turning a
 * page changes its answer. As pages take time to turn and files time to load, it is mostly polled.
 */
import type { Page } from '@playwright/test';
import { strToU8, zipSync } from 'fflate';
import { ENGLISH, openLesson } from './classroom';
import { button, expect, openRoute, rememberAccount, tab, test } from './school';

const KITE = /^The Kite That Would Not Sing/;

/** The visible words of the open book. */
const seen = (page: Page) =>
  page.locator('iframe').evaluate((frame: HTMLIFrameElement) => {
    // Positions inside the frame count from its own top left corner, so its width and height are
    // all that is needed to tell what is in view.
    const { width, height } = frame.getBoundingClientRect();
    const text = frame.contentDocument!;
    const range = text.createRange();
    const words: string[] = [];
    for (const { shadowRoot } of text.querySelectorAll('section')) {
      // Each chapter has a shadow root of its own. A walk over the document would not enter these,
      // so they are walked one by one.
      const nodes = text.createTreeWalker(shadowRoot!.querySelector('body')!, NodeFilter.SHOW_TEXT);
      for (let node = nodes.nextNode(); node; node = nodes.nextNode()) {
        // The place of each word within its text node marks its range: "a map" gives "a" at 0 with
        // length 1 and "map" at 2 with length 3.
        for (const { 0: word, index } of node.textContent!.matchAll(/\S+/g)) {
          range.setStart(node, index);
          range.setEnd(node, index + word.length);
          const { left, right, top, bottom } = range.getBoundingClientRect();
          // A word counts when it lies wholly inside. In a frame 390 wide, one from 350 to 380 is
          // seen, while one from 380 to 400 is not, and neither is a word on the page before,
          // whose left edge is negative.
          if (left >= 0 && right <= width && top >= 0 && bottom <= height) words.push(word);
        }
      }
    }
    return words.join(' ');
  });

/** A book of chapters, each of them a whole page. */
function bookOf(title: string, chapters: readonly string[]) {
  // The first chapter becomes the item `i0` with the file `0.xhtml`, and the `itemref` beside it
  // puts it into the reading order. Links between chapters in the tests use these file names.
  const list = chapters.map((_, at) => `<item id="i${at}" href="${at}.xhtml"/><itemref idref="i${at}"/>`);
  const files = {
    'META-INF/container.xml': '<rootfile full-path="book.opf"/>',
    'book.opf': `<title>${title}</title>${list.join('')}`,
    ...Object.fromEntries(chapters.map((chapter, at) => [`${at}.xhtml`, chapter])),
  };
  // The zip takes bytes, so each text is encoded first.
  return Buffer.from(
    zipSync(Object.fromEntries(Object.entries(files).map(([name, content]) => [name, strToU8(content)]))),
  );
}

const startReading = (page: Page) => page.getByRole('button', { name: 'START READING' }).click();

// The account has to be on the device before a test loads its first page.
test.beforeEach(({ context, school }) => rememberAccount(context, school, 'student_1001'));

test('a book keeps its place, whatever its pages look like', async ({ page }) => {
  const fetched: string[] = [];
  page.on('request', (request) => void (request.url().includes('.epub') && fetched.push(request.url())));
  await openLesson(page, KITE, ENGLISH);
  await startReading(page);
  await expect.poll(() => page.locator('iframe').count()).toBe(1);
  // The book opens on a page without words, so text appears only after the first turn.
  await expect.poll(() => seen(page)).toBe('');
  await page.keyboard.press('ArrowRight');
  await expect.poll(() => seen(page)).toMatch(/^Chapter 1 A Kite Without a Voice/);
  while (!(await seen(page)).includes('The children thought about it')) {
    await page.keyboard.press('ArrowRight');
    // Gives the page time to finish turning, so that the next look doesn't measure words on the
    // move.
    await page.waitForTimeout(700);
  }
  // Five words from the top of the page mark the place. They must stay in view however the text is
  // laid out afterwards.
  const sentence = (await seen(page)).split(' ').slice(0, 5).join(' ');
  // Scroll and Paging are each pressed twice, as choosing what is already chosen must not lose the
  // place either.
  for (const look of ['Scroll', 'Scroll', 'Paging', 'Paging', 'Larger']) {
    // A press in the middle of the page brings up the controls. They are closed again before the
    // words are looked at.
    await page.mouse.click(195, 300);
    await button(page, look).click();
    await page.keyboard.press('Escape');
    await expect(button(page, look)).toBeHidden();
    await expect.poll(() => seen(page), look).toContain(sentence);
  }
  await page.setViewportSize({ width: 1024, height: 768 });
  await expect.poll(() => seen(page)).toContain(sentence);

  await page.goBack();
  // A second opening doesn't return to that sentence, and it must not fetch the file again: one
  // request serves both.
  await startReading(page);
  await expect.poll(() => page.locator('iframe').count()).toBe(1);
  await expect.poll(() => seen(page)).not.toContain(sentence);
  expect(fetched).toHaveLength(1);
});

test('chapters begin on a page of their own, and keys turn the pages whatever was pressed', async ({
  page,
  context,
  baseURL,
}) => {
  // Gives "a0 a1" and so on up to "a59". As no two words are alike, a lost, doubled or misplaced
  // one shows up in the comparison.
  const text = (word: string) => Array.from({ length: 60 }, (_, at) => word + at).join(' ');
  // Two cells of 450 make a table 900 wide, more than a narrow window holds, around a word that
  // doesn't break. The third chapter is as wide in another way. Neither may push the text after it
  // out of view or onto a wrong page.
  const cells = '<td width="450">Donaudampfschifffahrtsgesellschaft</td>'.repeat(2);
  const chapters = [
    `<h1>One</h1><p>${text('a')}</p>`,
    `<h1>Two</h1><table width="900"><tr>${cells}</tr></table><p>${text('b')}</p>`,
    `<h1>Three</h1><section style="width: 900px; white-space: nowrap"><p>${text('c')}</p></section>`,
  ];
  // Both the body and its heading ask for a new page. Together they must not make an empty one,
  // since a single press has to lead from One to Two.
  const pages = chapters.map(
    (
      chapter,
    ) => `<html xmlns="http://www.w3.org/1999/xhtml"><head><style>h1 { page-break-before: always }</style></head>
      <body style="page-break-before: always">${chapter}</body></html>`,
  );
  await context.route('**/*.epub*', (route) => route.fulfill({ body: bookOf('Three chapters', pages) }));
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  const downloadUrl = `${baseURL}/files/o/three.epub`;
  // Encoding turns the slash into `%2F`, which keeps the name of the file a single part of the
  // path.
  const soundDownloadURL = `${baseURL}/files/o/${encodeURIComponent('samples/story-kite.mp3')}`;
  await openRoute(page, 'READ_BOOK_EPUB', { book: { key: 'three', downloadUrl, soundDownloadURL } });
  await expect.poll(() => seen(page)).toBe(`One ${text('a')}`);
  // The title comes from the book itself, as none was passed to the route.
  await expect(page).toHaveTitle('Three chapters');
  await page.keyboard.press('ArrowRight');
  const second = `Two ${text('b')}`;
  // How much of the wide table is in view depends on the window, so its long words are taken out
  // before comparing.
  const withoutTable = async () => (await seen(page)).replace(/Donau\S* ?/g, '');
  await expect.poll(withoutTable).toBe(second);

  // The press leaves the focus on a button. The arrow keys must turn the pages all the same, and
  // Space stops the sound, which brings Play back.
  await button(page, 'Play').click();
  await page.keyboard.press('ArrowRight');
  await expect.poll(() => seen(page)).toBe(`Three ${text('c')}`);
  await page.keyboard.press('Space');
  await expect(button(page, 'Play')).toBeVisible();
  await page.keyboard.press('ArrowLeft');
  // The page is still turning when the window changes.
  await page.setViewportSize({ width: 390, height: 800 });
  await expect.poll(withoutTable).toBe(second);

  await page.mouse.click(195, 300);
  await button(page, 'Scroll').click();
  await page.keyboard.press('Escape');
  // Contained rather than equal, because a scrolled view may also show words of the chapters
  // around it.
  await expect.poll(withoutTable).toContain(second);
});

test('nothing in a book runs, and nothing is fetched for it', async ({ page, context }) => {
  // Four ways to run a script, each of which would leave its own name in `ran` on the app's
  // window, so a failure tells which one got through. The stylesheet, the picture and the inner
  // frame would each cause a request.
  const chapter = `<html xmlns="http://www.w3.org/1999/xhtml"><head>
    <script>parent.ran = 'script'</script><link rel="stylesheet" href="https://elsewhere.test/a.css"/></head>
    <body onload="parent.ran = 'onload'"><p>The text is there.</p><a href="javascript:parent.ran = 'link'">A link</a>
    <img src="https://elsewhere.test/a.png" onerror="parent.ran = 'onerror'"/>
    <iframe src="https://elsewhere.test/"></iframe></body></html>`;
  const asked: string[] = [];
  // Notes whatever is asked of this host and cuts it off, so the test doesn't depend on a network.
  await context.route('https://elsewhere.test/**', (route) => {
    asked.push(route.request().url());
    return route.abort();
  });
  await context.route('**/*.epub*', (route) => route.fulfill({ body: bookOf('A', [chapter]) }));
  await openLesson(page, KITE, ENGLISH);
  await startReading(page);
  await expect.poll(() => seen(page)).toBe('The text is there. A link');
  const link = page.frameLocator('iframe').getByText('A link');
  // The box is measured from the page and not from the frame, so the mouse can press there
  // directly.
  const { x, y } = (await link.boundingBox())!;
  await page.mouse.click(x + 5, y + 5);
  // The checks below expect nothing to happen and would pass at once, so a late effect first gets
  // half a second.
  await page.waitForTimeout(500);
  await expect(button(page, 'Scroll')).toBeHidden();
  expect(await page.evaluate('window.ran')).toBeUndefined();
  expect(asked).toEqual([]);
});

test('keys reach the links in view and follow them, and still turn the pages', async ({ page, context }) => {
  // One link leads to a spot within a chapter, one out of the book and one back to its start. The
  // column break puts `end` on the second page of its chapter, so following the link has to find
  // the page and not just the chapter.
  const chapters = [
    `<p>Begin with <a href="2.xhtml#end">the end</a> or <a href="https://elsewhere.test/map">a map</a>.</p>`,
    `<p>The middle</p>`,
    `<p>Three</p><p style="break-before: column" id="end">The <a href="0.xhtml">beginning</a></p>`,
  ];
  const pages = chapters.map((chapter) => `<html xmlns="http://www.w3.org/1999/xhtml"><body>${chapter}</body></html>`);
  await context.route('**/*.epub*', (route) => route.fulfill({ body: bookOf('Links', pages) }));
  await context.route('https://elsewhere.test/**', (route) => route.fulfill({ body: 'A map of the school' }));
  await openLesson(page, KITE, ENGLISH);
  await startReading(page);
  // The space before the full stop comes from `seen`, which joins "map" and "." from two text
  // nodes.
  await expect.poll(() => seen(page)).toBe('Begin with the end or a map .');
  const focused = page.locator(':focus');
  // Locators on the page don't look into frames. These links are therefore elements of the app's
  // own document that stand for those in the book.
  const links = page.getByRole('link');

  await page.keyboard.press('Tab');
  await expect(focused).toHaveAccessibleName('the end');
  await page.keyboard.press('Tab');
  // The link out of the book opens a page of its own, and the wait for it has to begin before the
  // key is pressed.
  const map = context.waitForEvent('page');
  await focused.press('Enter');
  await expect((await map).getByText('A map of the school')).toBeVisible();
  // The new page came to the front, and the keys are meant for the book again.
  await page.bringToFront();
  await links.first().press('Enter');
  await expect.poll(() => seen(page)).toBe('The beginning');
  await page.keyboard.press('Tab');
  await expect(focused).toHaveAccessibleName('beginning');
  // Goes back to the first page of the same chapter. It has no link in view, so none may be
  // offered, although the book has links elsewhere.
  await page.keyboard.press('ArrowLeft');
  await expect.poll(() => seen(page)).toBe('Three');
  await expect(links).toHaveCount(0);
  await page.keyboard.press('ArrowRight');
  await links.press('Enter');
  await expect.poll(() => seen(page)).toMatch(/^Begin/);
});

test('a broken file is told, and opens once the school has put a good one there', async ({ page, context }) => {
  const lessons = [
    { title: KITE, file: '**/*.epub*', opened: () => page.locator('iframe') },
    { title: /^Mathematics in English/, file: '**/*.pdf*', opened: () => page.getByText('1 of 3') },
  ];
  for (const { title, file, opened } of lessons) {
    // These bytes are neither a zip nor a PDF, so both readers have to refuse them.
    await context.route(file, (route) => route.fulfill({ body: 'noise' }));
    await openLesson(page, title, ENGLISH);
    await startReading(page);
    await expect(page.getByText('This file can’t be opened now.')).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).last().click();
    // From here on the real file is served. The second opening must fetch it again, so the broken
    // one may not have been kept on the device.
    await context.unroute(file);
    await startReading(page);
    await expect(opened()).toBeVisible();
  }
  // The loop ends with the mathematics book still open, and this is a picture in it.
  await expect(page.getByRole('img', { name: /hypotenuse/ }).first()).toBeVisible();
});

test('a fee schedule opens in a private window of Safari, and darkens nothing but itself', async ({
  page,
  baseURL,
}) => {
  // Safari can't store files in a private window, and only reads streams in pieces.
  await page.addInitScript(() => {
    const { put } = IDBObjectStore.prototype;
    // A value that is itself a Blob is refused, and anything else goes on to the original, called
    // on the same store.
    IDBObjectStore.prototype.put = function (value: unknown, key?: IDBValidKey) {
      if (value instanceof Blob) throw new DOMException('Error preparing Blob/File data', 'UnknownError');
      return put.call(this, value, key);
    };
    // Without this, `for await` over a stream fails, so the file has to be read through a reader.
    Reflect.deleteProperty(ReadableStream.prototype, Symbol.asyncIterator);
  });
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  const downloadUrl = `${baseURL}/files/o/${encodeURIComponent('fees/campus_jasmine.pdf')}`;
  await openRoute(page, 'READ_BOOK_PDF', { book: { downloadUrl } });
  // Neither a name nor a key was passed with the book, and this general title is expected.
  await expect(page).toHaveTitle('Document');
  // With a single page, a step in either direction has to stay at 1 of 1.
  for (const step of ['Next page', 'Previous page']) {
    await expect(page.getByText('1 of 1')).toBeVisible();
    await button(page, step).click();
  }
  await expect(page.getByText('1 of 1')).toBeVisible();
  await expect(page.getByRole('img', { name: /Jasmine Campus/ })).toBeVisible();
  // The brightness is a filter on the root element, which the whole app shares. It has to be gone
  // after the reader is left, or the other pages would stay dark.
  const light = () => page.evaluate(() => document.documentElement.style.filter);
  await button(page, 'Reading settings').click();
  await page.getByRole('slider', { name: 'Brightness' }).press('ArrowLeft');
  expect(await light()).toMatch(/^brightness/);
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect.poll(light).toBe('');
});
