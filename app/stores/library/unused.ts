// No page uses this.
import { logFailure } from '@/foundation/log';
import type {
  BookAuthor,
  BookSection,
  Keyed,
  LibraryBook,
  MyBook,
  ReadingExercise,
  SchoolVideo,
} from '@/foundation/records';
import { bookAuthorRef, bookRef, incrementRef } from '@/foundation/refs/bookRefs';
import { videoRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, once } from '../base/actions';
import { readDocument, readFirst, readList } from '../base/reads';
import { type BookStore, fill } from './BookStore';
import { count, type VideoStore } from './VideoStore';
import { memberRef, myBooksRef } from './readingClub';

export function fetchAuthor(books: BookStore) {
  return fill(books, 'authors', () => readList(bookAuthorRef()));
}

export function onAuthorSelected(books: BookStore, author: BookAuthor, navigation: Navigation) {
  books.selectedAuthor = author;
  navigation.navigate('VIEW_BOOK_BY_AUTHOR');
}

/** The books of the book club. */
export async function fetchHVXBooks(books: BookStore) {
  books.hvxBooks = await readList({ ...bookRef(), where: [['bookClub', '==', true]] });
}

/** Adds these sections, each with its books. */
export async function fetchBooks(books: BookStore, sections: readonly BookSection[]) {
  if (!sections.length) return;
  const found = await readList(bookRef());
  const filled = sections.map((section) => ({
    ...section,
    booksBySection: found.filter(({ sectionKey }) => sectionKey?.includes(section.key)),
  }));
  books.booksBySections = [...books.booksBySections, ...filled];
}

export async function fetchSelectedBook(
  books: BookStore,
  { bookRef: ref }: { readonly bookRef: DocumentRef<LibraryBook> },
) {
  books.selectedBookInfo = await readDocument(ref);
  return books.selectedBookInfo;
}

/** Null for a book without a quiz. */
export function fetchBookQuiz(books: BookStore, { readingBookRef }: LibraryBook) {
  return loading(books, 'loadingQuiz', async () => {
    const quizzes = readingBookRef && collectionIn<ReadingExercise>(readingBookRef, 'reading_exercises');
    books.quiz = quizzes ? ((await readFirst(quizzes))?.fields ?? null) : null;
    return books.quiz?.questions ?? null;
  });
}

/** Returns whether the student now has the book. One that they had already keeps its progress. */
export async function addBook(books: BookStore, book: LibraryBook): Promise<boolean> {
  const member = books.hvqStudent;
  if (!member) return false;
  const added = await once(books, 'progress', async () => {
    if (await checkBook(books, book)) return true;
    const entry = {
      ...book,
      coverDownloadUrl: book.coverFileDetail?.downloadUrl,
      bookDownloadUrl: book.bookFileDetail?.downloadUrl,
      addedDate: schoolTime(),
      readCompletion: 0,
      quiz: {},
      totalPage: book.length,
      words: book.words,
      dataSetting: {},
      isPassed: false,
    };
    await cloud.send(
      { update: memberRef(member.key), fields: { 'assessment.totalMyBooks': incrementRef(1) } },
      { set: documentIn(myBooksRef(member.key), book.key), fields: entry },
    );
    return true;
  }).catch((error) => logFailure('book of the club', error));
  return added ?? false;
}

export async function checkBook(books: BookStore, { key }: Keyed): Promise<boolean> {
  const member = books.hvqStudent;
  return !!member && !!(await readDocument(documentIn(myBooksRef(member.key), key)));
}

export async function fetchMyBookInfo(books: BookStore, { key }: Keyed): Promise<MyBook | null> {
  const member = books.hvqStudent;
  books.selectedMyBookInfo = member && (await readDocument(documentIn(myBooksRef(member.key), key)));
  return books.selectedMyBookInfo;
}

export function fetchVideoExercises(videos: VideoStore, video: SchoolVideo) {
  return loading(videos, 'loadingFetchingVideoExercise', () =>
    readList(collectionIn(documentIn(videoRef(), video.key), 'exercises')),
  );
}

export function updateVideoView(video: SchoolVideo) {
  return count(video, 'total_views');
}

export function updateVideoExercise(video: SchoolVideo) {
  return count(video, 'total_do_exercises');
}

export function updateVideoDownload(video: SchoolVideo) {
  return count(video, 'total_downloads');
}
