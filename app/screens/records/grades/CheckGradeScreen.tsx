import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { GradeSheetOf } from './GradeSheetOf';

/** A month of the student who is signed in. */
export default observer(function CheckGradeScreen() {
  return <GradeSheetOf followed={useStores().student} />;
});
