import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { schoolDayName } from '@/foundation/formatUtils';
import { quietly } from '@/foundation/log';
import type { AttendanceSession, ClassSession } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { useLecturerStore } from '@/stores/lecturer';
import { hoursOn } from '@/stores/openClass/checkIns';
import type { SheetHandle } from '@/ui/BottomSheet';
import { useAppNavigation } from '@/ui/navigation';
import { useAttendance } from '@/views/lessons/useClassNow';
import { AttendanceView } from './AttendanceView';
import { CheckInSheet } from './CheckInSheet';

/** Lets a lecturer open the check-in for today's hours, see who comes, and mark the other students. */
export default observer(function AttendanceScreen() {
  const lecturer = useLecturerStore();
  const { goBack } = useAppNavigation();
  const { students } = useRoute<RouteProp<Routes, 'ATTENDANCE'>>().params;
  const [course] = useState(lecturer.selectedClass);
  // By today's weekday, since the class may have been opened yesterday.
  const [day] = useState(schoolDayName);
  const [chosen, setChosen] = useState<ClassSession>();
  const [message, setMessage] = useState('');
  const sheet = useRef<SheetHandle>(null);

  useEffect(() => void lecturer.getAvailableAttendance(), [lecturer]);

  const isOpen = !!chosen && lecturer.attendance?.sessionKey === chosen.key;
  const closed = useClosedToday(chosen);
  const { checkIns: marks } = useAttendance(course, isOpen ? lecturer.attendance : closed, lecturer.uid);
  const checkedIn = lecturer.studentCheckIn.filter(({ sessionKey }) => chosen && sessionKey === chosen.key);

  return (
    <AttendanceView
      day={day}
      sessions={hoursOn(course, day)}
      goBack={goBack}
      onCheck={(session) => {
        setChosen(session);
        sheet.current?.open();
      }}
    >
      <CheckInSheet
        modalRef={sheet}
        students={students}
        checkedIn={checkedIn}
        marks={marks ?? []}
        message={message}
        onMessage={setMessage}
        isOpening={lecturer.loadingCreateAttendance}
        onOpen={() =>
          chosen &&
          lecturer.onCreateAttendance(chosen, message, (isCreated) => {
            if (isCreated) sheet.current?.close();
          })
        }
        onTheirWay={lecturer.marksOnTheirWay.filter(({ sessionKey }) => chosen && sessionKey === chosen.key)}
        onMark={(student, status) => lecturer.onManualAttendance(student, chosen?.key, status)}
      />
    </AttendanceView>
  );
});

/** Today's session for this hour, even if it has ended. */
function useClosedToday(chosen: ClassSession | undefined): AttendanceSession | null {
  const lecturer = useLecturerStore();
  const [session, setSession] = useState<AttendanceSession | null>(null);
  useEffect(() => {
    if (!chosen) return;
    let isWanted = true;
    const read = async () => {
      const found = await lecturer.fetchCurrentSession(chosen.key);
      if (isWanted) setSession(found);
    };
    quietly('attendance of today', read());
    return () => {
      isWanted = false;
    };
  }, [chosen, lecturer]);
  return session?.sessionKey === chosen?.key ? session : null;
}
