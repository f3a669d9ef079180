import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { nameIn, subjectIn } from '@/foundation/formatUtils';
import type {
  AttendanceSession,
  ClassMaterial,
  ClassMeetingLink,
  EmployeeProfile,
  Maybe,
  SelectedClass,
  StudentCheckIn,
} from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { type Language, strings } from '@/foundation/translator';
import { isTabletWindow } from '@/platform/window/tablet';
import { ACCENT } from '@/ui/accent';
import { Covered } from '@/ui/Covered';
import { PrimaryHeaderBar } from '@/ui/headers/PrimaryHeaderBar';
import { Late } from '@/ui/Late';
import { List } from '@/ui/List';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { CheckInCard } from './CheckInCard';
import { ClassStatsHeader, ClassStatsHeaderTablet } from './ClassStatsHeader';
import { ConferenceBanner } from './ConferenceBanner';
import { LecturerActions, type LecturerCallbacks } from './LecturerActions';
import { LessonCardPlaceholder } from '../placeholders';
import { LessonCard } from './LessonCard';

interface Props {
  selectedClass: SelectedClass;
  lessons: readonly ClassMaterial[];
  reading: Reading;
  uid: string | null;
  loginType: LoginType | null;
  parentAccount?: boolean;
  instructor: Maybe<EmployeeProfile>;
  /** Today's video meeting. */
  zoom: Maybe<ClassMeetingLink>;
  language: Language;
  loadingStartMeeting?: boolean;
  /** The session in which students can check in now. */
  attendance?: Maybe<AttendanceSession>;
  timeLeft?: number;
  alreadyCheckIn?: Maybe<StudentCheckIn>;
  /** The student's check-in waits for a connection. */
  notSentYet?: boolean;
  totalStudentCheckIn?: number;
  onCheckIn?: () => unknown;
  onClearAttendance?: () => unknown;
  /** Only for the lecturer of the class. */
  lecturer?: LecturerCallbacks;
  onFetchMore: () => Promise<unknown>;
  onViewLesson: (lesson: ClassMaterial) => unknown;
  onLike: (lesson: ClassMaterial, isLiked: boolean) => unknown;
  onAndroidVideo: (address: string) => unknown;
  onOpenConference: (link: ClassMeetingLink) => unknown;
  onListLesson?: () => unknown;
  onClasswork: () => unknown;
  onAttendance?: () => unknown;
  goBack: () => unknown;
}

/** The first page of a class, for students, parents and lecturers. */
export function ClassLessonsView(props: Props) {
  const { selectedClass, lessons, reading, language, uid } = props;
  return (
    <Page
      scrolls={false}
      bar={<PrimaryHeaderBar goBack={props.goBack} language={language} title={subjectIn(language, selectedClass)} />}
    >
      <Covered by={props.loadingStartMeeting && <LoadingOverlay />}>
        <List
          {...reading}
          rows={lessons}
          keyOf={({ key }) => key}
          renderRow={(lesson) => (
            <LessonCard
              lessonData={lesson}
              uid={uid}
              onSelectedLesson={() => props.onViewLesson(lesson)}
              onAndroidVideo={props.onAndroidVideo}
              onLike={(isLiked) => props.onLike(lesson, isLiked)}
            />
          )}
          placeholder={<LessonCardPlaceholder />}
          onNextPage={props.onFetchMore}
          onRefresh={reading.onRetry}
          top={<Stats {...props} />}
          header={<Today {...props} />}
          gap={14}
        />
      </Covered>
    </Page>
  );
}

/** The teacher and the numbers, in the colour of the bar above. */
function Stats({ selectedClass, instructor, loginType, language, onListLesson, onClasswork, onAttendance }: Props) {
  const Header = isTabletWindow(useWindowDimensions()) ? ClassStatsHeaderTablet : ClassStatsHeader;
  // The name in the class record is shown until the teacher's profile is read.
  const named = selectedClass.instructor;
  return (
    <View style={styles.head}>
      <View style={styles.behind} />
      <Header
        fullName={nameIn(language, instructor) || (named?.full_name ?? '')}
        phone={instructor?.mobile_phone ?? named?.mobile_phone}
        photoUrl={instructor?.fileUrl ?? named?.fileUrl ?? named?.photoUrl}
        lesson={selectedClass.total_lessons}
        classwork={selectedClass.total_classwork}
        session={selectedClass.total_check_attendance}
        view={selectedClass.total_open_class}
        conference={selectedClass.total_conference}
        loginType={loginType}
        language={language}
        onLesson={onListLesson}
        onClasswork={onClasswork}
        onAttendance={onAttendance}
      />
    </View>
  );
}

/** The open check-in and today's meeting. Parents can only see them. */
function Today({ attendance, zoom, lecturer, parentAccount, loginType, ...rest }: Props) {
  return (
    <>
      {lecturer && <LecturerActions callbacks={lecturer} className={rest.selectedClass.batch?.name} />}
      <Late>
        {attendance && !parentAccount && loginType !== 'INSTRUCTOR' && (
          <CheckInCard
            session={attendance}
            timeLeft={rest.timeLeft ?? 0}
            checkedIn={rest.alreadyCheckIn ?? null}
            notSentYet={rest.notSentYet}
            total={rest.totalStudentCheckIn ?? 0}
            onCheckIn={() => rest.onCheckIn?.()}
            onEnd={() => rest.onClearAttendance?.()}
          />
        )}
      </Late>
      <Late>
        {zoom && !parentAccount && (
          <ConferenceBanner message={zoom.message} onJoin={() => void rest.onOpenConference(zoom)} />
        )}
      </Late>
      <Text kind="title">{strings('lesson')}</Text>
    </>
  );
}

/** So far above the page that the colour also shows when the page is pulled down. */
const BEYOND = -2000;

const styles = StyleSheet.create({
  // Leaves as much space for the button that refreshes as there is on other pages.
  head: { marginBottom: 10 },
  behind: { position: 'absolute', top: BEYOND, bottom: 0, left: BEYOND, right: BEYOND, backgroundColor: ACCENT },
});
