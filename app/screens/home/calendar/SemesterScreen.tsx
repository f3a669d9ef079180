/*
 * Loads the semesters through the home store and shows a card for each. The hook sits inside a
 * prop but still runs on every render, so it must not be moved behind a condition.
 */
import { observer } from 'mobx-react-lite';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { EmptyState } from '@/ui/EmptyState';
import { useLoad } from '@/ui/useLoad';
import { SchoolListPage } from '../SchoolListPage';
import { TermCard } from './TermCard';

/** The current year and term. */
export default observer(function SemesterScreen() {
  const { home } = useStores();
  return (
    <SchoolListPage
      title={strings('academicYear')}
      reading={useLoad('semesters', home.fetchSemester)}
      rows={home.semesters}
      keyOf={({ key }) => key}
      renderRow={(term) => <TermCard term={term} />}
      empty={<EmptyState title="Semester" note="There's no semester available for now." />}
    />
  );
});
