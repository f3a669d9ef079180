/*
 * Lays out books as tiles in two columns. The state of the load, the header and the empty view go
 * through to List in `rest`, which is spread first, so the columns, rows and placeholder set here
 * win over it.
 */
import type { ComponentProps } from 'react';
import type { Identified } from '@/foundation/commonUtils';
import type { LibraryBook } from '@/foundation/records';
import { List } from '@/ui/List';
import { LottieLoader } from '@/ui/LottieLoader';
import type { Reading } from '@/ui/useLoad';
import { BookTile } from './BookTile';

interface Props extends Reading, Pick<ComponentProps<typeof List>, 'empty' | 'header'> {
  books: readonly Identified<LibraryBook>[];
  onBook: (book: LibraryBook) => void;
}

export const BookGrid = ({ books, onBook, ...rest }: Props) => (
  <List
    {...rest}
    columns={2}
    gap={18}
    rows={books}
    keyOf={({ id }) => id}
    renderRow={(book) => (
      <BookTile name={book.name} cover={book.coverFileDetail?.downloadUrl} onPress={() => onBook(book)} />
    )}
    placeholder={<LottieLoader />}
  />
);
