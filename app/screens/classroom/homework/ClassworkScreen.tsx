import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ClassworkListView } from './ClassworkListView';
import { useLeaveClass } from '../useLeaveClass';

/** This is a tab of the class, and also a page that opens above the lessons. */
export default observer(function ClassworkScreen() {
  const { student, parent, exam } = useStores();
  const lecturer = useLecturerStore();
  const { teacherAccount } = student;
  const navigation = useAppNavigation();
  const leaveClass = useLeaveClass();
  const { params } = useRoute<RouteProp<Routes, 'CLASSWORK' | 'LECTURER_CLASSWORK'>>();
  const reading = useLoad('homework', teacherAccount ? lecturer.fetchClasswork : student.fetchClasswork);
  return (
    <ClassworkListView
      classwork={teacherAccount ? lecturer.classworkData : student.classworkWithSubmittedData}
      reading={reading}
      studentKey={parent.childAccount?.key ?? student.account.key}
      goBack={params ? navigation.goBack : leaveClass}
      onSelectedClassWork={teacherAccount ? undefined : (work) => exam.fetchSelectExamStart(work, navigation)}
    />
  );
});
