import { useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { holdPhoneUpright } from '@/platform/orientation';
import { useStores } from '@/stores';
import { useBookStore } from '@/stores/library';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { LibraryView } from './LibraryView';

/** The library's home. */
export default observer(function LibraryScreen() {
  const book = useBookStore();
  const { auth } = useStores();
  const navigation = useAppNavigation();
  const { name } = useRoute();
  const { charts, newBooks } = book.homeKeys;
  useEffect(holdPhoneUpright, []);
  const shelves = useLoad('shelves of the library', () =>
    Promise.all([book.fetchBookSlide(), book.fetchSections(), book.fetchGenres()]),
  );
  // Students have other charts than guests, and the tab stays open during a sign-in.
  const chosen = useLoad(`charts ${charts} and new books ${newBooks}`, () =>
    Promise.all([book.fetchBookTopChart(), book.fetchBookNew()]),
  );
  const retry = () => [shelves, chosen].forEach(({ problem, onRetry }) => problem && onRetry());
  return (
    <LibraryView
      language={auth.language}
      problem={shelves.problem ?? chosen.problem}
      onRetry={retry}
      bookSlide={book.bookSlide}
      loadingSlide={book.loadingSlide}
      newBooks={book.newBooks}
      loadingNewBooks={book.loadingNewBooks}
      topChartBooks={book.topChartBooks}
      loadingTopChart={book.loadingTopChart}
      bookSections={book.bookSections}
      loadingSections={book.loadingSections}
      bookGenres={book.bookGenres}
      loadingGenres={book.loadingGenres}
      onBack={name === 'BOOK_LIBRARY' ? navigation.goBack : undefined}
      onSearch={() => navigation.navigate('SEARCH_BOOK')}
      onBook={(chosenBook) => book.onBookSelected(chosenBook, navigation)}
      onSection={(section) => book.onSectionSelected(section, navigation)}
      onGenres={(genre) => book.onGenresSelected(genre, navigation)}
    />
  );
});
