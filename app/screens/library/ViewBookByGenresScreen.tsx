/*
 * Shows the books of the selected genre; useBookGrid loads them through the store, and the
 * observer redraws once they arrive there.
 */
import { observer } from 'mobx-react-lite';
import { useBookStore } from '@/stores/library';
import { BookGridView } from './BookGridView';
import { useBookGrid } from './useBookGrid';

export default observer(function ViewBookByGenresScreen() {
  const { selectedGenres, fetchBookByGenres, bookByGenres } = useBookStore();
  const grid = useBookGrid(selectedGenres, fetchBookByGenres);
  return <BookGridView {...grid} books={bookByGenres} />;
});
