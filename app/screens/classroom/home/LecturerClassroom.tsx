import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { schoolDayName } from '@/foundation/formatUtils';
import { quietly } from '@/foundation/log';
import type { ClassSchedule } from '@/foundation/records';
import { getViewOption } from '@/services/appStorage';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { untilClosed } from '@/ui/untilClosed';
import { useLoad } from '@/ui/useLoad';
import { LecturerClassroomView } from './LecturerClassroomView';

/**
 * The chosen term, or none for the current one. `turn` changes with each choice, since the list has to be read again
 * even for the same term.
 */
interface Chosen {
  readonly termKey?: string;
  readonly turn: number;
}

export default observer(function LecturerClassroom() {
  const { auth, location, student } = useStores();
  const lecturer = useLecturerStore();
  const { uid, account } = student;
  const navigation = useAppNavigation();
  const { isFocused } = useNavigation();
  const [viewOption, setViewOption] = useState(0);
  const [{ termKey, turn }, setChosen] = useState<Chosen>({ turn: 0 });

  useEffect(() => untilClosed(getViewOption(), (option) => setViewOption(Number(option) || 0)), []);
  const reading = useLoad(`classes of ${uid} in ${termKey}, ${turn}`, async () => {
    // The page may open before the lecturer's profile is there. Without a term there would be no classes.
    if (student.config) student.fillPeriods();
    else await student.learnPeriods();
    await student.fetchTeacherSchedules(termKey);
    await student.fetchAssistantSchedules(termKey);
  });

  function openClass(schedule: ClassSchedule) {
    // A second touch would clear the class that the first one has just opened.
    if (!isFocused()) return;
    quietly('campus', location.fetchScheduleCampus(schedule));
    lecturer.fetchLecturerClassManager(student.term, schedule, schoolDayName(), account, navigation);
  }

  return (
    <LecturerClassroomView
      account={account}
      term={student.term}
      language={auth.language}
      uploading={lecturer.loadingChangePhoto}
      schedules={viewOption ? student.todaySchedules : student.schedules}
      reading={reading}
      viewOption={viewOption ? 1 : 0}
      onViewOption={setViewOption}
      onProfile={() => navigation.navigate('UPDATE_PROFILE_LECTURER')}
      onTerm={() =>
        navigation.navigate('TERM_LIST', {
          fetchTeacherSchedules: (chosen) => setChosen({ termKey: chosen, turn: turn + 1 }),
        })
      }
      onClass={openClass}
    />
  );
});
