/** Of what shows a document in the place that is left for it, to be scrolled through. */
export interface PdfReaderProps {
  /** A file of this device. */
  address: string;
  onLoaded: (pages: number) => void;
  /** The page that is being read, from 1. */
  onPage: (page: number) => void;
  /** The file can't be shown. */
  onFailure: () => void;
}
