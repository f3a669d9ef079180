import type { ReactNode } from 'react';
import type { Maybe } from '@/foundation/records';
import type { Place } from '@/platform/books/types';
import { fetchedReader } from './fetchedReader';
import type { ReadingLook } from './useReadingSettings';

export type { Place };

export interface BookViewProps {
  /** The address of the book's file, in the cloud or on this device. */
  address: Maybe<string>;
  look: ReadingLook;
  /** Shows the page number within the chapter at the top. */
  counts?: boolean;
  /** Shown below the book as soon as that is open. */
  footer?: ReactNode;
  /** A button beside the way back, in the overlay. */
  action?: ReactNode;
  goBack: () => unknown;
  /** Gets the reader's place and the title of the book. */
  onPlace?: (place: Place, title: string) => void;
}

/** Shows a book, in pages or as one long text. A tap opens an overlay with settings. */
export const BookView = fetchedReader<BookViewProps>(() => import('./BookPage'));
