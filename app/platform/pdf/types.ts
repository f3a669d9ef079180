/** A page to go to. Each asking has its own number, since somebody may ask for the same page again. */
export interface PageAsked {
  readonly page: number;
  readonly asking: number;
}

/** Of what shows a document in the place that is left for it, to be scrolled through. */
export interface PdfReaderProps {
  /** A file of this device. */
  address: string;
  /** 1 is as wide as the window. */
  scale?: number;
  goTo?: PageAsked;
  /** What screen readers call it. */
  label: string;
  onLoaded: (pages: number) => void;
  /** The page that is being read, from 1. */
  onPage: (page: number) => void;
  /** A tap on the document. */
  onPress?: () => void;
  /** The file can't be shown. `isBroken` tells that the fault is its own, not that of the connection. */
  onFailure: (isBroken: boolean) => void;
}
