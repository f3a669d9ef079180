/*
 * Tests the readers for EPUB books, EPUB lessons and PDF lessons. Files are written through the
 * files platform, then a screen is opened with their address. The in-memory book, document and
 * sound modules expose what the screen handed them, so a test can both check the look and play the
 * part of the reader by calling onPlace or onPress. Time is faked, which lets minutes of reading
 * pass at once.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { readFileSync } from 'node:fs';
import { openBook } from '@/platform/books/memory';
import { brightness } from '@/platform/brightness';
import { files } from '@/platform/files';
import { openDocument } from '@/platform/pdf/memory';
import { sounds } from '@/platform/sound/memory';
import { BookStore } from '@/stores/library';
import { open } from '../testKit';
import LessonReadingPdfScreen from './LessonReadingPdfScreen';
import LessonReadingScreen from './LessonReadingScreen';
import ReadBookEpubScreen from './ReadBookEpubScreen';

const KITE = readFileSync('local-cloud/school/files/samples/story-kite.epub');
const PLACE = { cfi: 'epubcfi(/6/4!/4/2/1:0)', page: 3, total: 12 };
const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => fireEvent.press(button(name));
/** While the settings are open, screen readers leave out the rest of the page. */
const BEHIND = { includeHiddenElements: true };

/**
 * Writes a file into the folder of downloaded school files and returns its address, or an empty
 * string if it has none.
 */
async function keep(name: string, content: Uint8Array<ArrayBuffer>) {
  const path = `documents/KestavinSchool/${name}`;
  const writer = await files.append(path, '');
  writer.write(content);
  await writer.close();
  return (await files.addressOf(path)) ?? '';
}

/** Waits for the book and taps on it. */
async function tapBook() {
  // This wait only works if openBook.current was cleared before the screen opened; a book left
  // from an earlier screen would end it too soon.
  await waitFor(() => expect(openBook.current).toBeTruthy());
  await act(async () => openBook.current?.onPlace(PLACE));
  await act(async () => openBook.current?.onPress());
  // The tap opens the settings, and the Scroll button is the sign that they are there.
  await waitFor(() => expect(button('Scroll')).toBeTruthy());
}

/**
 * The spy still runs the real method. It is shared by the tests of this file, so its calls are
 * cleared before each of them.
 */
const onReadBook = jest.spyOn(BookStore.prototype, 'onReadBook');
beforeEach(() => {
  jest.useFakeTimers();
  openBook.current = undefined;
  onReadBook.mockClear();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.useRealTimers());

test('a book has the look that was stored, and the store hears how long it is read', async () => {
  const downloadUrl = await keep('kite', KITE);
  // The stored font size of 0 is not used as it stands: the book is shown with 16, while the
  // stored flow and line height are kept.
  const dataSetting = { flow: 'scrolled', fontsize: 0, lineheight: 25 };
  const { opened } = await open(ReadBookEpubScreen, { book: { key: 'kite', downloadUrl, dataSetting } });
  await tapBook();
  expect(openBook.current?.look).toMatchObject({ flow: 'scrolled', fontSize: 16, lineHeight: 25, color: '#2b2b2b' });
  expect(screen.getByText('3/12', BEHIND)).toBeTruthy();
  for (let times = 0; times < 5; times++) await press('Lines closer together');
  await press('Sepia');
  expect(openBook.current?.look).toMatchObject({ lineHeight: 15, background: '#F4ECDF' });

  // 190 seconds hold three whole minutes, which gives reports at 60, 120 and 180 seconds. Back and
  // the unmounting then report 180 once more each, which makes five; the last 10 seconds do not
  // count.
  await act(async () => jest.advanceTimersByTime(190_000));
  await press('Back');
  expect(opened).toEqual(['back']);
  await screen.unmount();
  expect(onReadBook.mock.calls.map(([, time]) => time)).toEqual([60_000, 120_000, 180_000, 180_000, 180_000]);
  // The last report carries the final state. Page 3 of 12 gives the 25 percent.
  const [book, , listened, percentage, settings] = onReadBook.mock.calls[4] ?? [];
  expect([book?.key, listened, percentage]).toEqual(['kite', 0, 25]);
  // The settings saved are those in use at the end, so the font size is now 16 and no longer the
  // stored 0.
  expect(settings).toEqual({
    location: PLACE.cfi,
    title: 'The Kite That Would Not Sing',
    flow: 'scrolled',
    fontsize: 16,
    lineheight: 15,
    backgroundColor: '#F4ECDF',
    textColor: '#2b2b2b',
  });
});

test('from 30 the lines come closer down to 20', async () => {
  await open(ReadBookEpubScreen, { book: { downloadUrl: await keep('kite', KITE) } });
  await tapBook();
  // More presses than are needed, to show that the spacing stops at 20.
  for (let times = 0; times < 7; times++) await press('Lines closer together');
  expect(openBook.current?.look).toMatchObject({ flow: 'paginated', lineHeight: 20 });
});

test('a book that never shows is reported all the same, and none is not', async () => {
  await open(ReadBookEpubScreen, { book: {} });
  await waitFor(() => expect(screen.getByText('This file can’t be opened now.')).toBeTruthy());
  await screen.unmount();
  // The one report comes from leaving the page: no time, no progress and an empty place, since no
  // book ever told one.
  expect(onReadBook.mock.calls).toEqual([
    [{}, 0, 0, 0, expect.objectContaining({ location: '', title: '' }), expect.any(Function)],
  ]);
  onReadBook.mockClear();
  // Without a book the page can still be left with Back, but nothing is reported.
  const { opened } = await open(ReadBookEpubScreen);
  await press('Back');
  await screen.unmount();
  expect([opened, onReadBook.mock.calls]).toEqual([['back'], []]);
});

test('only a lesson with a sound has the dictionary below its book', async () => {
  const downloadUrl = await keep('kite', KITE);
  for (const downloadAudioUrl of [undefined, 'https://school.test/a.mp3']) {
    // Both rounds run in one test, so beforeEach does not clear the book between them.
    openBook.current = undefined;
    await open(LessonReadingScreen, { book: { key: 'reading', downloadUrl, downloadAudioUrl } });
    await tapBook();
    expect(screen.queryAllByRole('button', { name: 'Dictionary', ...BEHIND })).toHaveLength(downloadAudioUrl ? 1 : 0);
    // A lesson does not show the page count, although tapBook has just sent a place.
    expect(screen.queryByText('3/12', BEHIND)).toBeNull();
    await screen.unmount();
  }
});

test('a broken copy is forgotten, and no other file', async () => {
  const noise = new Uint8Array([1, 2, 3]);
  const kept = await keep('noise', noise);
  // The same broken bytes, but outside the folder that keep writes to.
  const photo = await files.copy(kept, 'documents/photo.jpg');
  for (const downloadUrl of [kept, photo]) {
    await open(LessonReadingScreen, { book: { key: 'reading', downloadUrl } });
    await waitFor(() => expect(screen.getByText('This file can’t be opened now.')).toBeTruthy());
    expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
    await screen.unmount();
  }
  // The broken copy in the school folder is gone and has size 0. The photo keeps its 3 bytes,
  // though it could not be opened either.
  expect([await files.sizeOf(kept), await files.sizeOf(photo)]).toEqual([0, 3]);
});

test('a document is read page by page, and larger', async () => {
  // The bytes are those of the EPUB; the three pages come from the in-memory document.
  const downloadUrl = await keep('a.pdf', KITE);
  await open(LessonReadingPdfScreen, { book: { key: 'a', downloadUrl } });
  await waitFor(() => expect(screen.getByText('1 of 3')).toBeTruthy());
  await press('Previous page');
  expect(screen.getByText('1 of 3')).toBeTruthy();
  // Four presses from page 1 would lead to page 5, but the last page is 3. In the same way,
  // Previous page above stays on 1.
  for (let times = 0; times < 4; times++) await press('Next page');
  expect(screen.getByText('3 of 3')).toBeTruthy();
  expect(openDocument.current?.goTo?.page).toBe(3);

  await press('Reading settings');
  // The scale ends at 3 however often Larger is pressed, and Smaller does not go below 1.
  for (let times = 0; times < 5; times++) await press('Larger');
  expect(openDocument.current?.scale).toBe(3);
  for (let times = 0; times < 5; times++) await press('Smaller');
  expect(openDocument.current?.scale).toBe(1);
});

test('a tap leaves only the pages, and the sound goes on; the light is given back', async () => {
  await brightness.set(0.7);
  const downloadUrl = await keep('a.pdf', KITE);
  const book = { key: 'a', date_key: 20260101, downloadUrl, downloadAudioUrl: 'file:///a.mp3' };
  await open(LessonReadingPdfScreen, { book });
  await waitFor(() => expect(button('Play')).toBeEnabled());
  await press('Play');
  await act(async () => openDocument.current?.onPress?.());
  expect(screen.queryByText('1 of 3')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Pause' })).toBeNull();
  // With the controls hidden, the progress bar is still there.
  expect(screen.getByRole('progressbar')).toBeTruthy();
  expect(sounds.at(-1)?.playing).toBe(true);
  // A second tap brings the controls back; without it the settings button could not be pressed.
  await act(async () => openDocument.current?.onPress?.());

  await press('Reading settings');
  const light = screen.getByRole('slider', { name: 'Brightness' });
  await fireEvent(light, 'accessibilityAction', { nativeEvent: { actionName: 'decrement' } });
  // One step down takes 0.1 from 0.7. The comparison is approximate because of floating-point
  // rounding.
  expect(await brightness.read()).toBeCloseTo(0.6);
  // No layout happens in a test, so the slider has to be told its width before a drag can be
  // turned into a level.
  await fireEvent(light, 'layout', { nativeEvent: { layout: { width: 200 } } });
  await fireEvent(light, 'responderGrant', { nativeEvent: { locationX: 100, pageX: 100 } });
  // Both positions lie far outside the 200 wide slider, so the level is held at 1 and at 0.
  for (const [pageX, level] of [
    [900, 1],
    [-900, 0],
  ] as const) {
    await fireEvent(light, 'responderMove', { nativeEvent: { pageX } });
    expect(await brightness.read()).toBe(level);
  }
  await screen.unmount();
  // The drag left the brightness at 0; closing the page brings back the 0.7 from before it opened.
  expect(await brightness.read()).toBe(0.7);
});
