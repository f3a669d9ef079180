/*
 * Loads two lists of campuses and shows each as one card on a list page; pressing a campus opens
 * its own page. Empty lists are dropped from the rows, so that the page has no rows at all if both
 * are empty. The key of a row depends on its being the very array in the store, so the rows must
 * not be copies.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { EmptyState } from '@/ui/EmptyState';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ContactFeeCard } from '../cards/ContactFeeCard';
import { SchoolListPage } from '../SchoolListPage';

/** All campuses, and below them again those in the provinces. */
export default observer(function ListCampusScreen() {
  const { auth, home } = useStores();
  const navigation = useAppNavigation();
  // Both are fetched at the same time and count as one reading, which fails as soon as either of
  // them does.
  const reading = useLoad('campuses', () => Promise.all([home.fetchCampus(), home.fetchCampusProvince()]));
  return (
    <SchoolListPage
      title={strings('allCampus')}
      reading={reading}
      rows={[home.campus, home.provinceCampus].filter((campuses) => campuses.length)}
      keyOf={(campuses) => (campuses === home.campus ? 'all' : 'province')}
      renderRow={(campuses) => (
        <View style={styles.card}>
          <ContactFeeCard
            language={auth.language}
            data={campuses}
            onPress={(data) => navigation.push('VIEW_CAMPUS', { data })}
          />
        </View>
      )}
      empty={<EmptyState title="Campus" note="There's no campus." />}
    />
  );
});

const styles = StyleSheet.create({ card: { borderRadius: 16, overflow: 'hidden' } });
