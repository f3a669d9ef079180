import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useBookStore } from '@/stores/library';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { SearchBookView } from './SearchBookView';

/** Milliseconds after the last letter until the search starts. */
const PAUSE = 1000;

export default observer(function SearchBookScreen() {
  const { bookBySearch, onSearchBook, onClearSearchBook, onBookSelected } = useBookStore();
  const navigation = useAppNavigation();
  const [text, setText] = useState('');
  const [searchText, setSearchText] = useState('');
  const reading = useLoad(`books at ${searchText}`, () => onSearchBook(searchText));
  useEffect(() => {
    const search = setTimeout(setSearchText, PAUSE, text.trim());
    return () => clearTimeout(search);
  }, [text]);
  useEffect(() => onClearSearchBook, [onClearSearchBook]);
  return (
    <SearchBookView
      text={text}
      onText={setText}
      searchText={searchText}
      reading={searchText ? reading : {}}
      books={bookBySearch}
      onBook={(book) => onBookSelected(book, navigation)}
      goBack={navigation.goBack}
    />
  );
});
