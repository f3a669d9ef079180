import { observer } from 'mobx-react-lite';
import { toDate } from '@/foundation/dates';
import type { SchoolEvent } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { EmptyState } from '@/ui/EmptyState';
import { useLoad } from '@/ui/useLoad';
import { SchoolListPage } from '../SchoolListPage';
import { EventCard } from './EventCard';

const isOver = ({ to_date }: SchoolEvent) => !!to_date && toDate(to_date).getTime() <= schoolTime().getTime();

const NoEvent = () => <EmptyState title="This event is empty" note="There's no event available for now." />;

export default observer(function EventScreen() {
  const { home } = useStores();
  return (
    <SchoolListPage
      title={strings('events')}
      reading={useLoad('events', home.fetchEvent)}
      rows={home.events}
      keyOf={({ key }) => key}
      renderRow={(event) => (isOver(event) ? <NoEvent /> : <EventCard event={event} />)}
      empty={<NoEvent />}
      gap={20}
    />
  );
});
