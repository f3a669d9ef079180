import type { DocumentRef } from '@/platform/cloud/types';
import type { AnyRef, DateKey, Keyed, Maybe, StoredFile } from './common';
import type { StudentProfile } from './people';

/** How the pages of a book look. The names are those under which the book club stores it. */
export interface ReadingSettings {
  readonly flow: 'paginated' | 'scrolled';
  readonly fontsize: number;
  readonly lineheight: number;
  readonly backgroundColor: string;
  readonly textColor: string;
}

/** What the reader reports of a book, besides the time. */
export interface ReadingReport extends ReadingSettings {
  /** The reader's place as an EPUB CFI. Empty until the book is shown. */
  readonly location: string;
  readonly title: string;
}

/** A book for the reader: one of the book club with all its fields, or only the file of one in the library. */
export interface ReadingBook {
  readonly key?: string;
  readonly fileName?: Maybe<string>;
  readonly bookDownloadUrl?: Maybe<string>;
  readonly downloadUrl?: Maybe<string>;
  readonly soundDownloadURL?: Maybe<string>;
  readonly dataSetting?: Maybe<Partial<ReadingSettings>>;
}

// `stores/{school}/book_store_…`: the school's library, which is kept outside the app.

export interface BookAuthor extends Keyed {
  readonly name?: string;
  readonly nameKh?: string;
}

export interface BookSection extends Keyed {
  readonly name?: string;
  readonly nameKh?: string;
  readonly icon?: Maybe<string | number>;
  readonly page_key?: DateKey;
}

export type BookGenre = BookSection;

export interface LibraryBook extends Keyed {
  readonly name?: string;
  /** HTML. */
  readonly description?: Maybe<string>;
  /** In capitals. The search finds the books whose keyword starts with its text or comes after it. */
  readonly keyword?: string;
  /** The charts and the new books count as sections too. */
  readonly sectionKey?: readonly string[];
  readonly genresKey?: string;
  readonly authorKey?: string;
  readonly authorRef?: Maybe<DocumentRef<BookAuthor>>;
  readonly coverFileDetail?: Maybe<Pick<StoredFile, 'downloadUrl'>>;
  readonly bookFileDetail?: Maybe<Partial<Pick<StoredFile, 'downloadUrl' | 'key' | 'filename' | 'fileType'>>>;
  readonly page_key?: DateKey;
  readonly bookClub?: boolean;
  /** The number of pages. */
  readonly length?: number;
  readonly words?: number;
  /** The book with the quiz, in its `reading_exercises`. */
  readonly readingBookRef?: Maybe<AnyRef>;
}

/** A picture at the top of the library that leads to a genre. */
export interface BookSlide {
  readonly name?: string;
  readonly nameKh?: string;
  readonly description?: string;
  readonly descriptionKh?: string;
  readonly coverDownloadUrl?: string;
  readonly genresRef?: Maybe<DocumentRef<BookGenre>>;
  readonly page_key?: DateKey;
}

export interface ReadingExercise {
  readonly questions?: readonly unknown[];
}

/** `student_HVQ/{student}/myBooks/{book}`: a book of the book club, with the library's own fields. */
export interface MyBook extends Omit<LibraryBook, 'length'>, ReadingBook {
  readonly key: string;
  readonly coverDownloadUrl?: Maybe<string>;
  readonly addedDate?: Date;
  /** In percent. */
  readonly readCompletion?: number;
  readonly totalPage?: number;
  readonly isPassed?: boolean;
}

export interface ReadingCounters {
  readonly totalMyBooks: number;
  readonly passedBook: number;
  readonly wordsRead: number;
  /** In milliseconds, as the next field. */
  readonly readTime: number;
  readonly listenTime: number;
  readonly quizAverage: number;
}

/** `student_HVQ/{student}`: a member of the book club. */
export interface BookClubMember extends Keyed {
  readonly profileRef?: DocumentRef<StudentProfile>;
  readonly currentBook?: Maybe<Partial<MyBook>>;
  readonly assessment?: Maybe<Partial<ReadingCounters>>;
}
