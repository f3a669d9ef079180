/*
 * Opens a PDF and an EPUB by their routes and waits for the page count that shows they have been
 * read.
 */
import { expect, test } from '../kit';
import { greet } from '../people';

test('a document opens in its page', async ({ start, file }) => {
  const phone = await start();
  await greet(phone);
  await phone.open('READ_BOOK_PDF', { book: { downloadUrl: file('lesson-pythagoras.pdf') } });
  await phone.sees(/^[1-9] of [1-9]/);
});

test('a book opens in its page, below the clock and without a frame around it', async ({ start, file }) => {
  const phone = await start();
  await greet(phone);
  await phone.open('READ_BOOK_EPUB', { book: { key: 'kite', downloadUrl: file('story-kite.epub') } });
  await phone.sees('1/1');
  expect(phone.topOf('1/1')).toBeGreaterThan(phone.insets.top);
  const page = await phone.pages.last;
  // Without a page yet this gives undefined, and the poll tries again. With nothing in focus, the
  // body is measured.
  const frame = () => page?.evaluate(() => getComputedStyle(document.activeElement ?? document.body).outlineStyle);
  await expect.poll(frame).toBe('none');
});
