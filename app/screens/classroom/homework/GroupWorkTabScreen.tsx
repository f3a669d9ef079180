import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { GroupWorkListView } from './GroupWorkListView';
import { useLeaveClass } from '../useLeaveClass';

export default observer(function GroupWorkTabScreen() {
  const { student } = useStores();
  const { push } = useAppNavigation();
  useEffect(() => student.fetchGroupWork(), [student]);
  return (
    <GroupWorkListView
      groupWork={student.groupWorkWithSubmittedData}
      loading={student.loadingGroupWork}
      goBack={useLeaveClass()}
      onSelectedGroupWork={(data) => push('ASSIGNMENT_DETAIL', { data, type: 'GROUPWORK' })}
    />
  );
});
