/*
 * Shows the selected author's books in the shared grid; as an observer it renders again when the
 * store's selection or list changes.
 */
import { observer } from 'mobx-react-lite';
import { useBookStore } from '@/stores/library';
import { BookGridView } from './BookGridView';
import { useBookGrid } from './useBookGrid';

export default observer(function ViewBookByAuthorScreen() {
  const { selectedAuthor, fetchBookByAuthor, bookByAuthor } = useBookStore();
  const grid = useBookGrid(selectedAuthor, fetchBookByAuthor);
  return <BookGridView {...grid} books={bookByAuthor} />;
});
