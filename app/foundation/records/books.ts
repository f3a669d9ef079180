import type { Maybe } from './common';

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
