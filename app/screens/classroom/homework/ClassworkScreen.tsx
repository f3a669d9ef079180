import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ClassworkListView } from './ClassworkListView';
import { useLeaveClass } from '../useLeaveClass';

/** A tab of the class, and a page of its own above the lessons. */
export default observer(function ClassworkScreen() {
  const { student, parent, exam } = useStores();
  const navigation = useAppNavigation();
  const leaveClass = useLeaveClass();
  const { params } = useRoute<RouteProp<Routes, 'CLASSWORK'>>();
  useEffect(() => student.fetchClasswork(), [student]);
  return (
    <ClassworkListView
      classwork={student.classworkWithSubmittedData}
      loading={student.loadingClasswork}
      studentKey={parent.childAccount?.key ?? student.account.key}
      goBack={params?.fromAssignment ? navigation.goBack : leaveClass}
      onSelectedClassWork={(work) => exam.fetchSelectExamStart(work, navigation)}
    />
  );
});
