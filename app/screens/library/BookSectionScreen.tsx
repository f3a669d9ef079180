import { observer } from 'mobx-react-lite';
import { useBookStore } from '@/stores/library';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { BookSectionView } from './BookSectionView';

export default observer(function BookSectionScreen() {
  const { bookSections, fetchSections } = useBookStore();
  const { goBack } = useAppNavigation();
  const reading = useLoad('sections of the library', fetchSections);
  return <BookSectionView sections={bookSections} reading={reading} goBack={goBack} />;
});
