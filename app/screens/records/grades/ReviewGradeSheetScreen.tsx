import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { GradeSheetOf } from './GradeSheetOf';

/** A month of the child that a parent looks at. */
export default observer(function ReviewGradeSheetScreen() {
  return <GradeSheetOf followed={useStores().parent} />;
});
