import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useStores } from '@/stores';
import { ClassworkGrades } from './ClassworkGrades';

/** The homework of the child that a parent looks at, with its grades. */
export default observer(function GradeScreen() {
  const { parent } = useStores();
  // Pages of an open class would take the one that was chosen here for theirs.
  useEffect(() => () => void (parent.selectedSchedule = null), [parent]);
  // The child's grade sheets have a page of their own, to which nothing leads from here.
  return <ClassworkGrades followed={parent} onGradeSheet={() => {}} />;
});
