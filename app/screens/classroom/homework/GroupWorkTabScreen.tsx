import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useLecturerIfAny } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { GroupWorkListView } from './GroupWorkListView';
import { useLeaveClass } from '../useLeaveClass';

export default observer(function GroupWorkTabScreen() {
  const { student } = useStores();
  const lecturer = useLecturerIfAny();
  const { push } = useAppNavigation();
  const reading = useLoad('group work', (lecturer ?? student).fetchGroupWork);
  return (
    <GroupWorkListView
      groupWork={lecturer ? lecturer.groupWorkData : student.groupWorkWithSubmittedData}
      reading={reading}
      isTeacher={!!lecturer}
      goBack={useLeaveClass()}
      onSelectedGroupWork={(data) => push('ASSIGNMENT_DETAIL', { data, type: 'GROUPWORK' })}
    />
  );
});
