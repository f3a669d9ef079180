/*
 * Lists the home store's partners as logo cards and opens the one that is pressed. The list gets
 * the state of the load from `useLoad` but its rows from `home.partners`, which the observer
 * follows. The whole partner travels in the route, so the page that opens needs no lookup.
 */
import { observer } from 'mobx-react-lite';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { EmptyState } from '@/ui/EmptyState';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { SchoolListPage } from '../SchoolListPage';
import { PartnerCard } from './PartnerCard';

export default observer(function PartnerScreen() {
  const { home } = useStores();
  const navigation = useAppNavigation();
  return (
    <SchoolListPage
      short
      title={strings('partners')}
      reading={useLoad('partners', home.fetchPartner)}
      rows={home.partners}
      keyOf={({ key }) => key}
      renderRow={(partner) => (
        <PartnerCard partner={partner} onPress={() => navigation.push('VIEW_PARTNER', { data: partner })} />
      )}
      empty={<EmptyState title={strings('partners')} note={strings('noDocumentAvailableYet')} />}
    />
  );
});
