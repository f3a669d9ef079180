import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useStores } from '@/stores';
import { ClassworkGrades } from './ClassworkGrades';

/** The graded homework of the child that a parent has selected. */
export default observer(function GradeScreen() {
  const { parent } = useStores();
  // Otherwise the pages of an open class would use the class that was chosen here.
  useEffect(() => () => void (parent.selectedSchedule = null), [parent]);
  // Grade sheets of children have their own page, which can't be opened from here.
  return <ClassworkGrades followed={parent} onGradeSheet={() => {}} />;
});
