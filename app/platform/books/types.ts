/** How a book is laid out. Sizes are in points. */
export interface Look {
  readonly flow: 'paginated' | 'scrolled';
  readonly fontSize: number;
  readonly lineHeight: number;
  readonly background: string;
  readonly color: string;
}

/** Where the reader is: the chapter at the top, and the pages of it. */
export interface Place {
  /** The place as an EPUB CFI, which other readers understand too. */
  readonly cfi: string;
  /** The last page in view, from 1. */
  readonly page: number;
  readonly total: number;
}

/** What draws a book and fills the room that it gets. */
export interface BookReaderProps {
  /** The paths of its chapters within the book, in the order of reading. */
  sections: readonly string[];
  /** Reads a chapter or a style sheet of the book; empty when it is missing. */
  readText: (path: string) => Promise<string>;
  /** Reads a picture or a font of the book as a `data:` address; empty when it is missing. */
  readFile: (path: string) => Promise<string>;
  look: Look;
  /** For screen readers: the text, what a tap on it opens, and the two buttons that turn the pages. */
  labels: Readonly<Record<'book' | 'settings' | 'previous' | 'next', string>>;
  /** Whether keys turn the pages: not while something lies over the book. */
  hasKeys: boolean;
  onPlace: (place: Place) => void;
  /** A tap that hits no link. */
  onPress: () => void;
  /** A tap on a link that leads out of the book. The address is as it is written there. */
  onLink: (address: string) => void;
  onFailure: () => void;
}
