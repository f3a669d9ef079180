import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useLecturerIfAny } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ClassworkListView } from './ClassworkListView';
import { useLeaveClass } from '../useLeaveClass';

/** This is a tab of the class, and also a page that opens above the lessons. */
export default observer(function ClassworkScreen() {
  const { student, parent, exam } = useStores();
  const lecturer = useLecturerIfAny();
  const navigation = useAppNavigation();
  const leaveClass = useLeaveClass();
  const { params } = useRoute<RouteProp<Routes, 'CLASSWORK' | 'LECTURER_CLASSWORK'>>();
  const reading = useLoad('homework', (lecturer ?? student).fetchClasswork);
  return (
    <ClassworkListView
      classwork={lecturer ? lecturer.classworkData : student.classworkWithSubmittedData}
      reading={reading}
      studentKey={parent.childAccount?.key ?? student.account.key}
      goBack={params ? navigation.goBack : leaveClass}
      onSelectedClassWork={lecturer ? undefined : (work) => exam.fetchSelectExamStart(work, navigation)}
    />
  );
});
