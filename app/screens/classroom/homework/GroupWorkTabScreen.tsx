import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { GroupWorkListView } from './GroupWorkListView';
import { useLeaveClass } from '../useLeaveClass';

export default observer(function GroupWorkTabScreen() {
  const { student } = useStores();
  const lecturer = useLecturerStore();
  const { teacherAccount } = student;
  const { push } = useAppNavigation();
  const reading = useLoad('group work', teacherAccount ? lecturer.fetchGroupWork : student.fetchGroupWork);
  return (
    <GroupWorkListView
      groupWork={teacherAccount ? lecturer.groupWorkData : student.groupWorkWithSubmittedData}
      reading={reading}
      isTeacher={teacherAccount}
      goBack={useLeaveClass()}
      onSelectedGroupWork={(data) => push('ASSIGNMENT_DETAIL', { data, type: 'GROUPWORK' })}
    />
  );
});
