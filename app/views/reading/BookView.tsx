import type { ReactNode } from 'react';
import type { Maybe } from '@/foundation/records';
import type { Place } from '@/platform/books/types';
import { fetchedReader } from './fetchedReader';
import type { ReadingLook } from './useReadingSettings';

export type { Place };

export interface BookViewProps {
  /** The book's file, in the cloud or on this device. */
  address: Maybe<string>;
  look: ReadingLook;
  /** Shows at the top which page of the chapter this is. */
  counts?: boolean;
  /** A bar below the book, once that shows. */
  footer?: ReactNode;
  /** Beside the way back, in the overlay. */
  action?: ReactNode;
  goBack: () => unknown;
  /** Hears where one reads, and in which book. */
  onPlace?: (place: Place, title: string) => void;
}

/** A book to be read: pages or one scroll, with an overlay at a tap. */
export const BookView = fetchedReader<BookViewProps>(() => import('./BookPage'));
