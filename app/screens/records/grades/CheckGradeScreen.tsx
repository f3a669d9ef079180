import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { GradeSheetOf } from './GradeSheetOf';

/** The grades of one month, for a student. */
export default observer(function CheckGradeScreen() {
  return <GradeSheetOf followed={useStores().student} />;
});
