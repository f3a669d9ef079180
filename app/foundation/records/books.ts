import type { DocumentRef } from '@/platform/cloud/types';
import type { AnyRef, DateKey, Keyed, Maybe, StoredFile } from './common';
import type { StudentProfile } from './people';

/** How the pages of a book look, by the names under which readers of the club have it stored. */
export interface ReadingSettings {
  readonly flow: 'paginated' | 'scrolled';
  readonly fontsize: number;
  readonly lineheight: number;
  readonly backgroundColor: string;
  readonly textColor: string;
}

/** What the reader reports of a book beside the time. */
export interface ReadingReport extends ReadingSettings {
  /** Where one reads: an EPUB CFI, or nothing before the book shows. */
  readonly location: string;
  readonly title: string;
}

/** A book to be read: one of the reading club with all its fields, or what the library knows of its file. */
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
  readonly icon?: string;
  readonly page_key?: DateKey;
}

export type BookGenre = BookSection;

export interface LibraryBook extends Keyed {
  readonly name?: string;
  /** HTML. */
  readonly description?: Maybe<string>;
  /** In capitals. The search finds what stands at this text or behind it. */
  readonly keyword?: string;
  /** The charts and the new books are sections too. */
  readonly sectionKey?: readonly string[];
  readonly genresKey?: string;
  readonly authorKey?: string;
  readonly authorRef?: Maybe<DocumentRef<BookAuthor>>;
  readonly coverFileDetail?: Maybe<Pick<StoredFile, 'downloadUrl'>>;
  readonly bookFileDetail?: Maybe<Partial<Pick<StoredFile, 'downloadUrl' | 'key' | 'filename' | 'fileType'>>>;
  readonly page_key?: DateKey;
  readonly bookClub?: boolean;
  /** Pages. */
  readonly length?: number;
  readonly words?: number;
  /** Has the quiz in its `reading_exercises`. */
  readonly readingBookRef?: Maybe<AnyRef>;
}

/** Leads to a genre from the top of the library. */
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

/** `student_HVQ/{student}/myBooks/{book}`: a book of the reading club, beside the library's own fields of it. */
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
  /** In milliseconds, as the next one. */
  readonly readTime: number;
  readonly listenTime: number;
  readonly quizAverage: number;
}

/** `student_HVQ/{student}`: a student in the reading club. */
export interface BookClubMember extends Keyed {
  readonly profileRef?: DocumentRef<StudentProfile>;
  readonly currentBook?: Maybe<Partial<MyBook>>;
  readonly assessment?: Partial<ReadingCounters>;
}
