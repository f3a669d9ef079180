import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLeaveClass } from '../useLeaveClass';
import { PeopleListView } from './PeopleListView';

export default observer(function PeopleTabScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const [searchValue, setSearchValue] = useState('');
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');

  const load = useCallback(async () => {
    setState('loading');
    setState((await student.fetchStudentsInSchedule()) ? 'ready' : 'failed');
  }, [student]);
  useEffect(() => {
    void load();
    return () => student.clearChat();
  }, [student, load]);

  return (
    <PeopleListView
      instructor={student.selectedClass.instructor}
      peopleStudents={student.peopleStudents}
      loading={state === 'loading'}
      failed={state === 'failed'}
      uid={student.uid}
      parentAccount={student.parentAccount}
      searchValue={searchValue}
      onSearch={setSearchValue}
      onTryAgain={load}
      onChat={(peer) => student.fetchSelectedChatRoom(peer, navigation)}
      onChatTeacher={(teacher) =>
        student.fetchSelectedChatRoomTeacher({ ...teacher, fileUrl: teacher.fileUrl ?? teacher.photoUrl }, navigation)
      }
      goBack={useLeaveClass()}
    />
  );
});
