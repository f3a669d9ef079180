/** Asks for a page. `asking` is another number each time, since the same page may be asked for again. */
export interface PageAsked {
  readonly page: number;
  readonly asking: number;
}

/** What draws a document that scrolls, and fills the room that it gets. */
export interface PdfReaderProps {
  /** The address of a file on this device. */
  address: string;
  /** 1 is the width of the window. */
  scale?: number;
  goTo?: PageAsked;
  /** Its name for screen readers. */
  label: string;
  onLoaded: (pages: number) => void;
  /** The current page, from 1. */
  onPage: (page: number) => void;
  /** A tap on the document. */
  onPress?: () => void;
  /** The file can't be shown. `isBroken` means that the file itself is at fault, not the connection. */
  onFailure: (isBroken: boolean) => void;
}
