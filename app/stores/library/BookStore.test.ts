/*
 * Runs the library store against a cloud in memory: a test stores documents, opens a store with
 * fresh stores, calls its methods and compares the keys in its lists. Several tests start a second
 * read before the first has ended, to show which answer wins. The books are removed before each
 * test, but the records of the reading club are not, so those tests use student keys of their own.
 */
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { bookRef } from '@/foundation/refs/bookRefs';
import type { LibraryBook } from '@/foundation/records';
import { forgetPerson } from '../forgetPerson';
import { createStores } from '..';
import { createNavigation, put, read, until } from '../testKit';
import { BookStore } from '.';
import { addBook } from './unused';

const books = bookRef().collection;
const keysOf = (list: readonly { key: string }[]) => list.map(({ key }) => key).join(' ');
const keep = (kept: Readonly<Record<string, Partial<LibraryBook>>>) =>
  put(Object.fromEntries(Object.entries(kept).map(([key, fields]) => [`${books}/${key}`, { key, ...fields }])));

/**
 * The store is also put into `stores` as `book`, so that code which is handed the stores, such as
 * `forgetPerson`, can reach it.
 */
function openLibrary() {
  const stores = createStores();
  const book = new BookStore(stores);
  return { stores: Object.assign(stores, { book }), book };
}

beforeEach(async () => {
  const { documents } = await cloud.find(bookRef());
  await cloud.write(...documents.map(({ id }) => ({ delete: { $ref: `${books}/${id}` } })));
});

// Rows that are not full are left out: 7 books give 2 rows of three, and b1, the oldest, is
// missing. 2 books give no row at all.
test.each([
  [2, []],
  [3, ['b3 b2 b1']],
  [7, ['b7 b6 b5', 'b4 b3 b2']],
])('of %i books the charts show whole rows, newest first', async (count, rows) => {
  const numbers = Array.from({ length: count }, (_, index) => index + 1);
  await keep(
    Object.fromEntries(numbers.map((page_key) => [`b${page_key}`, { page_key, sectionKey: ['gbzeX68EuJccuvoi4gNG'] }])),
  );
  const { book } = openLibrary();
  await book.fetchBookTopChart();
  expect(book.topChartBooks.map(keysOf)).toEqual(rows);
});

test('guests have their own charts and new books, and a school may have none', async () => {
  const guests = { sectionKey: ['gbzeX68EuJccuvoi4gNG', ''] };
  // None of these has a `page_key`, which the sort takes as 0, so they keep the order in which
  // they were read.
  await keep({ a: guests, b: guests, c: guests, d: { sectionKey: ['new'] } });
  const { stores, book } = openLibrary();
  await Promise.all([book.fetchBookTopChart(), book.fetchBookNew()]);
  expect([book.topChartBooks.map(keysOf), keysOf(book.newBooks)]).toEqual([['a b c'], 'a b c']);
  // This config has no `topChartsKey`, so the charts come back empty without a query, and the new
  // books come from section "new".
  stores.student.config = { newAndTrending: 'new' };
  const reading = Promise.all([book.fetchBookTopChart(), book.fetchBookNew()]);
  // Checked before the reads are awaited: the changed section keys must empty both lists at once,
  // or the student would see the guests' books until the answers come.
  expect([book.topChartBooks, book.newBooks]).toEqual([[], []]);
  await reading;
  expect([book.topChartBooks, keysOf(book.newBooks)]).toEqual([[], 'd']);
});

test('only the latest search counts, and an emptied one brings nothing', async () => {
  // The text is compared in capitals: "ABC" comes after AAA but before ABD and ZOO, so two books
  // are found. The book without a keyword is never among them.
  await keep({ abd: { keyword: 'ABD' }, zoo: { keyword: 'ZOO' }, aaa: { keyword: 'AAA' }, none: {} });
  const { book } = openLibrary();
  const first = book.onSearchBook('a');
  const second = book.onSearchBook('abc');
  await Promise.all([first, second]);
  expect(keysOf(book.bookBySearch)).toBe('abd zoo');
  const late = book.onSearchBook('a');
  // Emptying the text drops the search that is still under way. Its flag goes down at once, and
  // its late answer must not fill the list again.
  await book.onSearchBook('');
  expect(book.searchingBook).toBe(false);
  await late;
  expect(book.bookBySearch).toEqual([]);
});

test('a section never shows the books of another one', async () => {
  await keep({ a: { sectionKey: ['one'] }, b: { sectionKey: ['two'] } });
  const { book } = openLibrary();
  const { opened, ...navigation } = createNavigation();
  book.onSectionSelected({ key: 'one' }, navigation);
  // This read asks for section "one", as the query is built when the method is called. The second
  // call makes it outdated, so a must not appear.
  const late = book.fetchBookBySection();
  book.onSectionSelected({ key: 'two' }, navigation);
  await Promise.all([late, book.fetchBookBySection()]);
  expect([keysOf(book.bookBySection), opened[0]]).toEqual(['b', 'VIEW_BOOK_BY_SECTION']);
});

describe('the reading club', () => {
  const counters = (wordsRead: number) => ({ wordsRead, totalMyBooks: 0 });

  test('a stored record that is not known here is not replaced', async () => {
    const account = { key: 'student_offline' };
    const path = `student_HVQ/${account.key}`;
    // Written from a second device, so that the store's own device doesn't know the record when
    // the line is cut.
    await put({ [path]: { ...account, assessment: counters(1200) } }, createDevice(school));
    const { book } = openLibrary();
    await cloud.setLine(false);
    // Without a line, an unknown record can't be told from one that doesn't exist. The check has
    // to fail here, or new counters could replace the 1200 words.
    await expect(book.checkStudentRegisration(account)).rejects.toMatchObject({ code: 'offline' });
    await cloud.setLine(true);
    await book.checkStudentRegisration(account);
    expect([book.hvqStudent?.assessment, (await read(path))?.assessment]).toEqual([counters(1200), counters(1200)]);
  });

  test('a new student gets counters of 0, and nothing of the former one', async () => {
    const [former, next] = [{ key: 'student_former' }, { key: 'student_next' }];
    await put({ [`student_HVQ/${former.key}`]: { ...former, assessment: counters(5) } });
    const { stores, book } = openLibrary();
    await Promise.all([book.checkStudentRegisration(former), book.fetchMyBooks(former.key)]);
    forgetPerson(stores);
    expect(book.hvqStudent).toBeNull();
    await book.checkStudentRegisration(next);
    // A change to the former student's record after `forgetPerson` must not bring that student
    // back into `hvqStudent`.
    await put({ [`student_HVQ/${former.key}`]: { ...former, assessment: counters(6) } });
    expect(book.hvqStudent?.key).toBe(next.key);
    expect(Object.values((await read(`student_HVQ/${next.key}`))?.assessment ?? {})).toEqual([0, 0, 0, 0, 0, 0]);
  });

  test('a book is added once, and keeps how far it is read', async () => {
    const account = { key: 'student_reader' };
    const kite = { key: 'kite', length: 14, coverFileDetail: { downloadUrl: 'https://school.test/kite.jpg' } };
    const { book } = openLibrary();
    // No student has been checked yet, so there is nobody to add the book for, and the answer is
    // false.
    expect(await addBook(book, kite)).toBe(false);
    await book.checkStudentRegisration(account);
    expect(await addBook(book, kite)).toBe(true);
    const path = `student_HVQ/${account.key}/myBooks/kite`;
    expect(await read(path)).toMatchObject({
      coverDownloadUrl: kite.coverFileDetail.downloadUrl,
      readCompletion: 0,
      totalPage: 14,
    });
    await put({ [path]: { ...(await read(path)), readCompletion: 40 } });
    // Adding the book again still answers true, but `readCompletion` stays 40 instead of going
    // back to 0, and `totalMyBooks` stays 1.
    expect(await addBook(book, kite)).toBe(true);
    expect([(await read(path))?.readCompletion, (await read(`student_HVQ/${account.key}`))?.assessment]).toMatchObject([
      40,
      { totalMyBooks: 1 },
    ]);
    await until(() => book.progress === false);
  });
});
