import type { BookAuthor, BookSection, LibraryBook } from '@/foundation/records';
import { useStores } from '@/stores';
import { useBookStore } from '@/stores/library';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';

/** The parts that the pages of a section, a genre and an author have in common. */
export function useBookGrid(selectedAction: BookSection | BookAuthor | null, read: () => Promise<unknown>) {
  const { onBookSelected } = useBookStore();
  const { auth } = useStores();
  const navigation = useAppNavigation();
  const reading = useLoad(`books of ${selectedAction?.key}`, read);
  return {
    language: auth.language,
    selectedAction,
    // Without a choice there is nothing to read again.
    reading: selectedAction ? reading : {},
    onBook: (book: LibraryBook) => onBookSelected(book, navigation),
    goBack: navigation.goBack,
  };
}
