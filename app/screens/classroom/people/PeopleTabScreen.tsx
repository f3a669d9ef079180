import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { useLeaveClass } from '../useLeaveClass';
import { PeopleListView } from '@/views/people/PeopleListView';

export default observer(function PeopleTabScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const [searchValue, setSearchValue] = useState('');
  const reading = useLoad('classmates', student.fetchStudentsInSchedule);
  useEffect(() => student.clearChat, [student]);

  return (
    <PeopleListView
      reading={reading}
      instructor={student.selectedClass.instructor}
      peopleStudents={student.peopleStudents}
      uid={student.uid}
      parentAccount={student.parentAccount}
      searchValue={searchValue}
      onSearch={setSearchValue}
      onChat={(peer) => student.fetchSelectedChatRoom(peer, navigation)}
      onChatTeacher={(teacher) =>
        student.fetchSelectedChatRoomTeacher({ ...teacher, fileUrl: teacher.fileUrl ?? teacher.photoUrl }, navigation)
      }
      goBack={useLeaveClass()}
    />
  );
});
