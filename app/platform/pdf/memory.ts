import { useEffect, useEffectEvent } from 'react';
import type { PdfReaderProps } from './types';

export type * from './types';

/** A document of three pages, whatever the file. */
export function PdfReader({ onLoaded, onPage }: PdfReaderProps) {
  const load = useEffectEvent(() => {
    onLoaded(3);
    onPage(1);
  });
  useEffect(() => load(), []);
  return null;
}
