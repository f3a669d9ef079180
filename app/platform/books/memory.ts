import type { BookReaderProps } from './types';

export type * from './types';

/** The book as it was drawn last: a test tells the app what happens in it. */
export const openBook: { current?: BookReaderProps } = {};

export function BookReader(props: BookReaderProps) {
  openBook.current = props;
  return null;
}
