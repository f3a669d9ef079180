import { makeAutoObservable } from 'mobx';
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
import { bookAuthorRef, bookRef, bookSectionsRef, bookSlideRef } from '@/foundation/refs/bookRefs';
import { bookGenresRef, bookSectionRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import type { DocumentRef, Query } from '@/platform/cloud';
import { collectionIn } from '@/platform/cloud/values';
import { drop, loading, Watchers } from '../actions';
import { readDocument, readFirst, readList } from '../reads';
import type { Stores } from '../registry';

/** The section whose books are the charts of guests. */
const GUEST_CHARTS = 'gbzeX68EuJccuvoi4gNG';
const SEARCH_LIMIT = 15;
const BOOKS_IN_ROW = 3;

type Books = readonly Identified<LibraryBook>[];

/** The school's library, and what a student reads of it. Its reads fail when they could not be made. */
export class BookStore {
  // The library's home
  loadingSlide = true;
  bookSlide: readonly Identified<BookSlide>[] = [];
  loadingNewBooks = true;
  newBooks: Books = [];
  loadingTopChart = true;
  /** Three books in each. */
  topChartBooks: readonly Books[] = [];
  loadingSections = true;
  bookSections: readonly Identified<BookSection>[] = [];
  loadingGenres = true;
  bookGenres: readonly Identified<BookGenre>[] = [];
  loadingAuthor = true;
  authors: readonly Identified<BookAuthor>[] = [];
  /** The sections that the charts and the new books were read from. */
  chartsKey: string | undefined = undefined;
  newBooksKey: string | undefined = undefined;

  // The books of a choice
  selectedSection: BookSection | null = null;
  loadingFetchBookSection = true;
  bookBySection: Books = [];
  selectedGenres: BookGenre | null = null;
  loadingFetchBookGenres = true;
  bookByGenres: Books = [];
  selectedAuthor: BookAuthor | null = null;
  loadingFetchBookAuthor = true;
  bookByAuthor: Books = [];
  hvxBooks: Books = [];
  booksBySections: readonly (BookSection & { readonly booksBySection: Books })[] = [];
  searchingBook = false;
  bookBySearch: Books = [];

  // One book
  selectedBook: LibraryBook | null = null;
  selectedBookInfo: LibraryBook | null = null;
  quiz: ReadingExercise | null = null;
  loadingQuiz = false;

  // The reading club
  loading = false;
  progress = false;
  hvqStudent: BookClubMember | null = null;
  studentBooks: readonly Identified<MyBook>[] = [];
  selectedMyBookInfo: MyBook | null = null;

  readonly watchers = new Watchers();

  constructor(readonly stores: Stores) {
    const plain = { stores: false, watchers: false, chartsKey: false, newBooksKey: false } as const;
    makeAutoObservable(this, plain, { autoBind: true, deep: false });
  }

  // The library's home

  /** Which sections are the charts and the new books. Guests have their own. */
  get homeKeys() {
    const { config } = this.stores.student;
    return { charts: config ? config.topChartsKey : GUEST_CHARTS, newBooks: config?.newAndTrending ?? '' };
  }

  fetchBookSlide() {
    return fill(this, 'bookSlide', () => newestFirst(bookSlideRef()));
  }

  fetchBookTopChart() {
    const { charts } = this.homeKeys;
    // Otherwise a student would first see the charts of guests.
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

  fetchAuthor() {
    return fill(this, 'authors', () => readList(bookAuthorRef()));
  }

  // Choices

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

  onAuthorSelected(author: BookAuthor, navigation: Navigation) {
    this.selectedAuthor = author;
    navigation.navigate('VIEW_BOOK_BY_AUTHOR');
  }

  // The books of a choice. Those of an earlier one would stand under the new title.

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

  /** The books whose keyword is this text or stands behind it in the alphabet, so that there is always something near. */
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

  /** Those of the reading club. */
  async fetchHVXBooks() {
    this.hvxBooks = await readList({ ...bookRef(), where: [['bookClub', '==', true]] });
  }

  /** Each of these sections with its books. */
  async fetchBooks(sections: readonly BookSection[]) {
    if (!sections.length) return;
    const books = await readList(bookRef());
    const filled = sections.map((section) => ({
      ...section,
      booksBySection: books.filter(({ sectionKey }) => sectionKey?.includes(section.key)),
    }));
    this.booksBySections = [...this.booksBySections, ...filled];
  }

  // One book

  async fetchSelectedBook({ bookRef: ref }: { readonly bookRef: DocumentRef<LibraryBook> }) {
    this.selectedBookInfo = await readDocument(ref);
    return this.selectedBookInfo;
  }

  /** Nothing for a book without a quiz. */
  fetchBookQuiz({ readingBookRef }: LibraryBook) {
    return loading(this, 'loadingQuiz', async () => {
      const quizzes = readingBookRef && collectionIn<ReadingExercise>(readingBookRef, 'reading_exercises');
      this.quiz = quizzes ? ((await readFirst(quizzes))?.fields ?? null) : null;
      return this.quiz?.questions ?? null;
    });
  }

  /**
   * Hears how the reading of a book goes on: for how long in milliseconds, where its sound is in seconds, and how much
   * is read in percent. The school keeps none of it yet, so `onKept` never gets the changed record.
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

/** The lists, each with the flag that is up while it is read. */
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

/** Only the answer to the latest question counts. */
const fill = <List extends keyof typeof flags>(store: BookStore, list: List, read: () => Promise<BookStore[List]>) =>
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

/** Those that fill no whole row are left out. */
const inRows = (books: Books) =>
  Array.from({ length: Math.floor(books.length / BOOKS_IN_ROW) }, (_, row) =>
    books.slice(row * BOOKS_IN_ROW, (row + 1) * BOOKS_IN_ROW),
  );
