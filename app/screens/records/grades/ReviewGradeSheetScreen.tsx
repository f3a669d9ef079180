import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { GradeSheetOf } from './GradeSheetOf';

/** The grades of one month, for the child that a parent has selected. */
export default observer(function ReviewGradeSheetScreen() {
  const { parent } = useStores();
  return <GradeSheetOf followed={parent} readClasses={parent.fetchStudentSchedules} />;
});
