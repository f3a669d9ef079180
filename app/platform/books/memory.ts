import type { BookReaderProps } from './types';

export type * from './types';

/** The book that was drawn last. Tests call its callbacks. */
export const openBook: { current?: BookReaderProps } = {};

export function BookReader(props: BookReaderProps) {
  openBook.current = props;
  return null;
}
