import { makeAutoObservable } from 'mobx';
import { CONFIG } from '@/foundation/appConfig';
import type { Identified } from '@/foundation/commonUtils';
import type {
  BookAuthor,
  BookClubMember,
  BookGenre,
  BookSection,
  BookSlide,
  LibraryBook,
  MyBook,
  ReadingBook,
  ReadingExercise,
  ReadingReport,
} from '@/foundation/records';
import { bookRef, bookSectionsRef, bookSlideRef } from '@/foundation/refs/bookRefs';
import { bookGenresRef, bookSectionRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import type { Query } from '@/platform/cloud';
import { drop, loading, Watchers } from '../base/actions';
import { readList } from '../base/reads';
import type { Stores } from '../registry';

const SEARCH_LIMIT = 15;
const BOOKS_IN_ROW = 3;

type Books = readonly Identified<LibraryBook>[];

/** The school's library, and the books that a student reads. */
export class BookStore {
  // The library's home
  loadingSlide = true;
  bookSlide: readonly Identified<BookSlide>[] = [];
  loadingNewBooks = true;
  newBooks: Books = [];
  loadingTopChart = true;
  /** In rows of three books. */
  topChartBooks: readonly Books[] = [];
  loadingSections = true;
  bookSections: readonly Identified<BookSection>[] = [];
  loadingGenres = true;
  bookGenres: readonly Identified<BookGenre>[] = [];
  /** The sections from which the charts and the new books were read. */
  chartsKey: string | undefined = undefined;
  newBooksKey: string | undefined = undefined;

  // Sections, genres and authors
  selectedSection: BookSection | null = null;
  bookBySection: Books = [];
  selectedGenres: BookGenre | null = null;
  bookByGenres: Books = [];
  selectedAuthor: BookAuthor | null = null;
  bookByAuthor: Books = [];
  bookBySearch: Books = [];

  // One book
  selectedBook: LibraryBook | null = null;

  // The book club
  progress = false;
  hvqStudent: BookClubMember | null = null;
  studentBooks: readonly Identified<MyBook>[] = [];

  readonly watchers = new Watchers();

  // No page reads these
  loadingAuthor = true;
  authors: readonly Identified<BookAuthor>[] = [];
  loadingFetchBookSection = true;
  loadingFetchBookGenres = true;
  loadingFetchBookAuthor = true;
  hvxBooks: Books = [];
  booksBySections: readonly (BookSection & { readonly booksBySection: Books })[] = [];
  searchingBook = false;
  selectedBookInfo: LibraryBook | null = null;
  quiz: ReadingExercise | null = null;
  loadingQuiz = false;
  loading = false;
  selectedMyBookInfo: MyBook | null = null;

  constructor(readonly stores: Stores) {
    const plain = { stores: false, watchers: false, chartsKey: false, newBooksKey: false } as const;
    makeAutoObservable(this, plain, { autoBind: true, deep: false });
  }

  // The library's home

  /** The sections that hold the charts and the new books. Guests have others. */
  get homeKeys() {
    const { config } = this.stores.student;
    return { charts: config ? config.topChartsKey : CONFIG.GUEST_CHARTS, newBooks: config?.newAndTrending ?? '' };
  }

  fetchBookSlide() {
    return fill(this, 'bookSlide', () => newestFirst(bookSlideRef()));
  }

  fetchBookTopChart() {
    const { charts } = this.homeKeys;
    // Otherwise a student would first see the guests' charts.
    if (charts !== this.chartsKey) this.topChartBooks = [];
    this.chartsKey = charts;
    return fill(this, 'topChartBooks', async () =>
      charts === undefined ? [] : inRows(await newestFirst(bookSectionRef(charts))),
    );
  }

  fetchBookNew() {
    const { newBooks } = this.homeKeys;
    if (newBooks !== this.newBooksKey) this.newBooks = [];
    this.newBooksKey = newBooks;
    return fill(this, 'newBooks', () => newestFirst(bookSectionRef(newBooks)));
  }

  fetchSections() {
    return fill(this, 'bookSections', () => newestFirst(bookSectionsRef()));
  }

  fetchGenres() {
    return fill(this, 'bookGenres', () => newestFirst(bookGenresRef()));
  }

  // Opening a list or a book

  onBookSelected(book: LibraryBook, navigation: Navigation) {
    this.selectedBook = book;
    navigation.navigate('BOOK_DETAIL');
  }

  onSectionSelected(section: BookSection, navigation: Navigation) {
    this.selectedSection = section;
    navigation.navigate('VIEW_BOOK_BY_SECTION');
  }

  onGenresSelected(genre: BookGenre, navigation: Navigation) {
    this.selectedGenres = genre;
    navigation.navigate('VIEW_BOOK_BY_GENRES');
  }

  // The books of the chosen section, genre or author. Each list is emptied first, or the former books would be shown
  // under the new title.

  fetchBookBySection() {
    this.bookBySection = [];
    const books = this.selectedSection && bookSectionRef(this.selectedSection.key);
    return fill(this, 'bookBySection', () => newestFirst(books));
  }

  fetchBookByGenres() {
    this.bookByGenres = [];
    const books = this.selectedGenres && booksWith('genresKey', this.selectedGenres.key);
    return fill(this, 'bookByGenres', () => newestFirst(books));
  }

  fetchBookByAuthor() {
    this.bookByAuthor = [];
    const books = this.selectedAuthor && booksWith('authorKey', this.selectedAuthor.key);
    return fill(this, 'bookByAuthor', () => newestFirst(books));
  }

  /**
   * Finds books whose keyword starts with the text or comes after it in the alphabet, so that there is always a result.
   */
  async onSearchBook(text: string) {
    if (!text) return this.onClearSearchBook();
    const found: Query<LibraryBook> = {
      ...bookRef(),
      where: [['keyword', '>=', text.toLocaleUpperCase()]],
      orderBy: [['keyword']],
      limit: SEARCH_LIMIT,
    };
    await fill(this, 'bookBySearch', () => readList(found));
  }

  onClearSearchBook() {
    drop(this, 'searchingBook');
    this.bookBySearch = [];
  }

  /**
   * Gets the progress in a book: the reading time in milliseconds, the position of its sound in seconds, and the
   * percentage read. The school stores none of it, so `_onKept` is never called.
   */
  onReadBook(
    _book: ReadingBook,
    _readingTime: number,
    _listeningTime: number,
    _percentage: number,
    _report: ReadingReport,
    _onKept: (isKept: boolean, book: ReadingBook) => void,
  ) {}
}

/** The lists, and the flag that is up while each is read. */
const flags = {
  bookSlide: 'loadingSlide',
  newBooks: 'loadingNewBooks',
  topChartBooks: 'loadingTopChart',
  bookSections: 'loadingSections',
  bookGenres: 'loadingGenres',
  authors: 'loadingAuthor',
  bookBySection: 'loadingFetchBookSection',
  bookByGenres: 'loadingFetchBookGenres',
  bookByAuthor: 'loadingFetchBookAuthor',
  bookBySearch: 'searchingBook',
} as const;

/** Fills a list, unless it was read again in the meantime. */
export const fill = <List extends keyof typeof flags>(
  store: BookStore,
  list: List,
  read: () => Promise<BookStore[List]>,
) =>
  loading(store, flags[list], async (isCurrent) => {
    const found = await read();
    if (isCurrent()) store[list] = found;
  });

async function newestFirst<Stored extends { readonly page_key?: number }>(query: Query<Stored> | null) {
  const list = query ? await readList(query) : [];
  return [...list].sort((one, other) => (other.page_key ?? 0) - (one.page_key ?? 0));
}

const booksWith = (field: 'genresKey' | 'authorKey', key: string): Query<LibraryBook> => ({
  ...bookRef(),
  where: [[field, '==', key]],
});

/** Leaves out the last books if they don't fill a row. */
const inRows = (books: Books) =>
  Array.from({ length: Math.floor(books.length / BOOKS_IN_ROW) }, (_, row) =>
    books.slice(row * BOOKS_IN_ROW, (row + 1) * BOOKS_IN_ROW),
  );
