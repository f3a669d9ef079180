import { useEffect, useEffectEvent } from 'react';
import type { PdfReaderProps } from './types';

export type * from './types';

/** The document as it was drawn last: a test tells the app what happens in it. */
export const openDocument: { current?: PdfReaderProps } = {};

/** A document of three pages, whatever the file. */
export function PdfReader(props: PdfReaderProps) {
  useEffect(() => void (openDocument.current = props));
  const load = useEffectEvent(() => {
    props.onLoaded(3);
    props.onPage(1);
  });
  useEffect(() => load(), []);
  const go = useEffectEvent(() => props.goTo && props.onPage(props.goTo.page));
  useEffect(() => void go(), [props.goTo?.asking]);
  return null;
}
