import type { ReactNode } from 'react';
import type { Maybe } from '@/foundation/records';
import { fetchedReader } from './fetchedReader';

export interface PdfViewProps {
  /** The address of the document, in the cloud or on this device. */
  address: Maybe<string>;
  /** Shown below the document, for example a bar for its sound. */
  footer?: ReactNode;
  goBack: () => unknown;
}

/** Shows a document, with its pages, zoom and brightness. A tap hides everything but the pages. */
export const PdfView = fetchedReader<PdfViewProps>(() => import('./PdfPage'));
