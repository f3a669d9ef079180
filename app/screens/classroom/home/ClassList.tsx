import { View } from 'react-native';
import { subjectIn } from '@/foundation/formatUtils';
import type { ClassSchedule } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { Awaited } from '@/ui/Awaited';
import { EmptyState } from '@/ui/EmptyState';
import { LottieLoader } from '@/ui/LottieLoader';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { ScheduleCard } from '@/views/ScheduleCard';
import { hoursOf, placeOf, roomOf } from './scheduleHours';

interface Props {
  schedules: readonly ClassSchedule[];
  loading: boolean;
  /** The person has classes, but perhaps none today. */
  isEnrolled: boolean;
  selectedToday: boolean;
  /** All classes of one batch are in the same room, so it is not repeated. */
  isHideRoomName: boolean;
  language: Language;
  /** For students, the language of the school's timetable. */
  subjectLanguage?: Language;
  onContinue: (schedule: ClassSchedule) => unknown;
}

export function ClassList({
  schedules,
  loading,
  isEnrolled,
  selectedToday,
  isHideRoomName,
  language,
  subjectLanguage = 'kh',
  onContinue,
}: Props) {
  if (loading) {
    return (
      <Awaited>
        <LottieLoader loop={false} />
      </Awaited>
    );
  }
  return (
    <View style={{ gap: 14 }}>
      {isEnrolled && !schedules.length && (
        <EmptyState title={strings('emptySchedule')} note={strings('emptyMemo')} language={language} />
      )}
      {schedules.map((schedule) => (
        <ScheduleCard
          key={schedule.key}
          schedules={schedule}
          scheduleId={schedule.key}
          courseTitle={subjectIn(subjectLanguage, schedule)}
          arrayDateTime={hoursOf(schedule, selectedToday)}
          roomFloorBuilding1={roomOf(schedule.room)}
          roomFloorBuilding2={schedule.secondaryRoom ? placeOf(schedule.secondaryRoom, ', ') : undefined}
          isHideRoomName={isHideRoomName}
          language={language}
          onSelected={() => onContinue(schedule)}
        />
      ))}
      <SchoolCreditsFooter language={language} />
    </View>
  );
}
