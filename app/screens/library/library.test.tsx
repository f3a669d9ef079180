/*
 * Tests opening a book from its detail page, the delayed search and the ranking card. The screens
 * run against the real BookStore, whose selected book or stored records are filled in first.
 * Downloads are replaced by a promise that the test settles itself, so it can look at the page
 * while one is still running.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { files } from '@/platform/files';
import { shownAlerts } from '@/platform/alerts/memory';
import { bookRef } from '@/foundation/refs/bookRefs';
import { put } from '@/stores/testKit';
import { open } from '../testKit';
import { BookStore } from '@/stores/library';
import BookDetailScreen from './BookDetailScreen';
import SearchBookScreen from './SearchBookScreen';
import { StatusRankingCard } from './StatusRankingCard';

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

/** Opens the page of a book with this file. */
async function openBook(bookFileDetail: object) {
  // The page has to be mounted first, because the store that receives the book comes from it. The
  // change runs inside act so that the screen has redrawn before the test goes on.
  const page = await open(BookDetailScreen);
  await act(async () => {
    const { book } = page as { book?: BookStore };
    if (book) book.selectedBook = { key: 'kite', name: 'Kite', bookFileDetail };
  });
  return page;
}

// A file without a type falls back to the PDF reader.
test.each([
  ['application/epub+zip', 'READ_BOOK_EPUB'],
  ['application/pdf', 'READ_BOOK_PDF'],
  [undefined, 'READ_BOOK_PDF'],
])('a file of the type %s opens %s', async (fileType, reader) => {
  const { opened } = await openBook({ downloadUrl: 'file:///kite', key: 'kite', filename: 'kite', fileType });
  expect(screen.getByText('Unknown')).toBeTruthy();
  await press('Read Now');
  await waitFor(() => expect(opened).toEqual([reader]));
});

test('a book that can’t be had is told, and can be tried again; one whose page was left opens nothing', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Holds the two ends of the latest download. Another call of files.download replaces both, so a
  // retry is settled apart from the attempt that failed.
  const end: { fail?: () => void; succeed?: (path: string) => void } = {};
  jest.spyOn(files, 'download').mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        end.fail = () => reject(new Error('cut off'));
        end.succeed = resolve;
      }),
  );
  const file = { downloadUrl: 'https://school.test/kite.epub', key: 'k', filename: 'kite.epub' };
  const { opened } = await openBook(file);
  await press('Read Now');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Download...' })).toBeDisabled());
  // The end is only there once files.download was called, which may be later than the change of
  // the button.
  await waitFor(() => expect(end.fail).toBeTruthy());
  await act(async () => end.fail?.());
  await waitFor(() => expect(screen.getByRole('button', { name: 'Read Now' })).toBeEnabled());
  expect(shownAlerts.at(-1)?.title).toBe('This file can’t be opened now.');
  await press('Read Now');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Download...' })).toBeTruthy());
  // The download succeeds only after the page is gone, and even then no reader may open.
  await screen.unmount();
  await act(async () => end.succeed?.('file:///kite.epub'));
  expect(opened).toEqual([]);
});

test('the search waits until nobody types', async () => {
  await put({ [`${bookRef().collection}/kite`]: { key: 'kite', name: 'The kite', keyword: 'KITE' } });
  const search = jest.spyOn(BookStore.prototype, 'onSearchBook');
  await open(SearchBookScreen);
  expect(screen.getByText('Search your favorite books.')).toBeTruthy();
  for (const text of ['k', 'ki', 'kite']) await fireEvent.changeText(screen.getByPlaceholderText('Search Books'), text);
  await waitFor(() => expect(screen.getByText('The kite')).toBeTruthy(), { timeout: 3000 });
  // Flattens the arguments of the calls and drops the empty ones. Only "kite" is left, so "k" and
  // "ki" never reached the store.
  expect(search.mock.calls.flat().filter(Boolean)).toEqual(['kite']);
  await fireEvent.changeText(screen.getByPlaceholderText('Search Books'), 'zoo');
  await waitFor(() => expect(screen.getByText('We cannot find any book with this keyword.')).toBeTruthy(), {
    timeout: 3000,
  });
});

test('times are hours and minutes, and no quiz is pending', async () => {
  // 25 hours are expected as 01:00, since the hours start again after 24, and 90 minutes as 01:30.
  // An average of 0 counts as a quiz not yet taken and gives "Pending".
  const assessment = { readTime: 25 * 3_600_000, listenTime: 90 * 60_000, quizAverage: 0 };
  await render(<StatusRankingCard book={{ name: 'Kite', readCompletion: 40 }} assessment={assessment} />);
  for (const text of ['01:00', '01:30', 'Pending', '40%']) expect(screen.getByText(text)).toBeTruthy();
});
