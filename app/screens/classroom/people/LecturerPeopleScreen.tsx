import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { PeopleListView } from '@/views/people/PeopleListView';
import { useLeaveClass } from '../useLeaveClass';

/** The people of a lecturer's class. */
export default observer(function LecturerPeopleScreen() {
  const lecturer = useLecturerStore();
  const navigation = useAppNavigation();
  const [searchValue, setSearchValue] = useState('');
  const reading = useLoad('students', lecturer.fetchStudentsInSchedule, lecturer.fetchStudents);
  useEffect(() => lecturer.clearChat, [lecturer]);

  return (
    <PeopleListView
      isLecturer
      reading={reading}
      instructor={lecturer.instructor ?? lecturer.selectedClass.instructor}
      peopleStudents={lecturer.peopleStudents}
      uid={lecturer.uid}
      parentAccount={false}
      searchValue={searchValue}
      onSearch={setSearchValue}
      onChat={(peer) => lecturer.fetchSelectedChatRoom(peer, navigation)}
      goBack={useLeaveClass()}
    />
  );
});
