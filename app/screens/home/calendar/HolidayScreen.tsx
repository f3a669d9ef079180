/*
 * Lists the holidays as the home store holds them, with a message if there are none. The fetch
 * function is passed without its store, so it has to work without being called as a method.
 */
import { observer } from 'mobx-react-lite';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { EmptyState } from '@/ui/EmptyState';
import { useLoad } from '@/ui/useLoad';
import { SchoolListPage } from '../SchoolListPage';
import { HolidayRow } from './HolidayRow';

export default observer(function HolidayScreen() {
  const { home } = useStores();
  return (
    <SchoolListPage
      title={strings('holiday')}
      reading={useLoad('holidays', home.fetchHoliday)}
      rows={home.holidays}
      keyOf={({ key }) => key}
      renderRow={(holiday) => <HolidayRow holiday={holiday} />}
      empty={<EmptyState title={strings('holiday')} note={strings('noHolidayAvailable')} />}
    />
  );
});
