/*
 * Shows the books of the selected section. The grid's loading state comes from useBookGrid, but
 * the books come straight from the store.
 */
import { observer } from 'mobx-react-lite';
import { useBookStore } from '@/stores/library';
import { BookGridView } from './BookGridView';
import { useBookGrid } from './useBookGrid';

export default observer(function ViewBookBySectionScreen() {
  const { selectedSection, fetchBookBySection, bookBySection } = useBookStore();
  const grid = useBookGrid(selectedSection, fetchBookBySection);
  return <BookGridView {...grid} books={bookBySection} />;
});
