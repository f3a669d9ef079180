/** How a book is laid out. Sizes are in points. */
export interface Look {
  readonly flow: 'paginated' | 'scrolled';
  readonly fontSize: number;
  readonly lineHeight: number;
  readonly background: string;
  readonly color: string;
}

/** What is on screen, within the chapter at the top. */
export interface Place {
  /** An EPUB CFI: by this other readers find the place too. */
  readonly cfi: string;
  /** The last page that can be seen, from 1. */
  readonly page: number;
  readonly total: number;
}

/** Of what shows a book in the place that is left for it. */
export interface BookReaderProps {
  /** The paths of its chapters within the book, in the order of reading. */
  sections: readonly string[];
  /** A chapter or a style sheet of the book; empty when it is missing. */
  readText: (path: string) => Promise<string>;
  /** A picture or a font of the book as a `data:` address; empty when it is missing. */
  readFile: (path: string) => Promise<string>;
  look: Look;
  /** What screen readers call the text, what a tap on it opens, and the two buttons that only they and keys find. */
  labels: Readonly<Record<'book' | 'settings' | 'previous' | 'next', string>>;
  /** Keys turn the pages. Off while something lies over the book. */
  hasKeys: boolean;
  onPlace: (place: Place) => void;
  /** A tap beside all links. */
  onPress: () => void;
  /** A link that leads out of the book, as it is written there. */
  onLink: (address: string) => void;
  onFailure: () => void;
}
