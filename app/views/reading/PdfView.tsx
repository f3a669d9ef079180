import type { ReactNode } from 'react';
import type { Maybe } from '@/foundation/records';
import { fetchedReader } from './fetchedReader';

export interface PdfViewProps {
  /** The document's file, in the cloud or on this device. */
  address: Maybe<string>;
  /** A bar below the document, such as its sound. */
  footer?: ReactNode;
  goBack: () => unknown;
}

/** A document to be read, with steps from page to page, its size and the light. A tap hides all but its pages. */
export const PdfView = fetchedReader<PdfViewProps>(() => import('./PdfPage'));
