import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Campus } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { fetchSchoolCampus } from '@/stores/schoolPrograms';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { SchoolProgramView } from './SchoolProgramView';

export default observer(function SchoolProgramScreen() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'SCHOOL_PROGRAM'>>();
  const { auth, testing } = useStores();
  const reading = useLoad('campuses', () => fetchSchoolCampus(testing));

  const choose = (campus: Campus) => {
    params.onSelectedCampus?.(campus);
    navigation.goBack();
  };
  return (
    <SchoolProgramView
      language={auth.language}
      campuses={testing.schoolPrograms}
      reading={reading}
      onChoose={choose}
      onBack={navigation.goBack}
    />
  );
});
