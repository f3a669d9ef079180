import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { SchoolProgram } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import {
  fetchGradeByProgram,
  fetchSchoolCampus,
  fetchSchoolProgram,
  fetchShift,
} from '@/stores/placementTest/schoolPrograms';
import type { TestingStore } from '@/stores/placementTest/TestingStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { SchoolProgramView } from './SchoolProgramView';

type Params = Routes['SCHOOL_PROGRAM'];

function read(testing: TestingStore, params: Params) {
  switch (params.selectType) {
    case 'CAMPUS':
      return fetchSchoolCampus(testing);
    case 'SHIFT':
      return fetchShift(testing);
    case 'LEVEL':
      return fetchGradeByProgram(testing, params.campus.key, params.program.key);
    default:
      return fetchSchoolProgram(testing, params.selectedCampus.key, params.age);
  }
}

/** The picker for everything that an applicant chooses, and for a parent's campus. */
export default observer(function SchoolProgramScreen() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'SCHOOL_PROGRAM'>>();
  const { testing } = useStores();
  const reading = useLoad(params.selectType, () => read(testing, params));

  const choose = (picked: SchoolProgram) => {
    params.onSelectedCampus?.(picked);
    navigation.goBack();
  };
  return (
    <SchoolProgramView
      type={params.selectType}
      rows={testing.schoolPrograms}
      reading={reading}
      onChoose={choose}
      onBack={navigation.goBack}
    />
  );
});
