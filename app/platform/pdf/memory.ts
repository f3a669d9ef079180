import { useEffect, useEffectEvent } from 'react';
import type { PdfReaderProps } from './types';

export type * from './types';

/** The document that was drawn last. Tests call its callbacks. */
export const openDocument: { current?: PdfReaderProps } = {};

/** Every file is a document of three pages. */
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
