import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type {
  Account,
  Campus,
  ClassSchedule,
  ExamCategory,
  Maybe,
  ProgramAcademic,
  SubjectExamWindow,
  TestingRegistration,
} from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Late } from '@/ui/Late';
import { Page } from '@/ui/Page';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';
import { ClassList } from './ClassList';
import { InterviewCard } from './InterviewCard';
import { ProfileMenu } from './ProfileMenu';
import { ProgramCampusCard } from './ProgramCampusCard';
import { RetakeTestCard } from './RetakeTestCard';
import { SchoolExamScheduleCard } from './SchoolExamScheduleCard';
import { SchoolHeader } from './SchoolHeader';
import { StudentInformationCard } from './StudentInformationCard';
import { column } from '@/ui/column';
import { Scroller } from '@/ui/Scroller';

interface Props {
  account: Account;
  photoUrl: Maybe<string>;
  programAcademic: ProgramAcademic | null;
  schedules: readonly ClassSchedule[];
  englishSchedules: readonly ClassSchedule[];
  /** One class for each batch. */
  groupSchedule: readonly ClassSchedule[];
  campus: Campus | null;
  loading: boolean;
  language: Language;
  testingAccount: TestingRegistration | null;
  testingCampus: Campus | null;
  retakeTest: TestingRegistration | null;
  schoolExamInfo: ExamCategory | null;
  schoolExamList: readonly SubjectExamWindow[];
  selectedToday: boolean;
  loadingSelectedExam: string | null;
  onNotification: () => unknown;
  onProgram: () => unknown;
  onProfile: () => unknown;
  onAttendance: () => unknown;
  onGrade: () => unknown;
  onCampus: () => unknown;
  onRetakeTest: () => unknown;
  onSelectedSchoolExamSchedule: (subject: SubjectExamWindow) => unknown;
  /** 1 for the classes of today, 0 for all. */
  onChangeFilter: (value: 0 | 1) => unknown;
  onContinue: (schedule: ClassSchedule) => unknown;
}

/** Most of them may come after the classes, which are the last one. */
const Block = ({ children }: { children?: ReactNode }) => (
  <View style={styles.block}>
    <Late>{children && <View style={styles.column}>{children}</View>}</Late>
  </View>
);

/** The first page of a student's classroom. Applicants see the state of their placement test. */
export function StudentClassroomView(props: Props) {
  const { account, programAcademic, testingAccount, retakeTest, schoolExamInfo, schoolExamList, language } = props;
  const { isTakingTest, noTakeTest, used } = testingAccount ?? {};
  const isTester = !!(isTakingTest || noTakeTest || used);
  const [onlyBatch, ...otherBatches] = props.groupSchedule;
  const isOneBatch = otherBatches.length === 0;

  const retake = retakeTest && (
    <RetakeTestCard
      program={retakeTest.program}
      label={retakeTest.programLevel?.name}
      language={language}
      onPress={props.onRetakeTest}
    />
  );
  return (
    <Page scrolls={false}>
      <Scroller style={styles.page} stickyHeaderIndices={[programAcademic && !isTester ? PROGRAM : SWITCH]}>
        <Block>
          <SchoolHeader onNotification={props.onNotification} onProgram={props.onProgram} />
        </Block>
        <Block>
          {programAcademic ? (
            <ProfileMenu
              account={account}
              photoUrl={props.photoUrl}
              language={language}
              onProfile={props.onProfile}
              onOpen={{ program: props.onProgram, attendance: props.onAttendance, grade: props.onGrade }}
            />
          ) : (
            isTester &&
            testingAccount && (
              <>
                {retake}
                <InterviewCard interviewLink={account.interviewLink} campus={props.testingCampus} />
                <StudentInformationCard testingAccount={testingAccount} />
              </>
            )
          )}
        </Block>
        <Block>{!isTester && retake}</Block>
        <Block>
          {programAcademic && (
            <ProgramCampusCard
              admission={programAcademic}
              className={isOneBatch ? onlyBatch?.batch?.name : ''}
              campus={props.campus}
              onCampus={props.onCampus}
            />
          )}
        </Block>
        <Block>
          {schoolExamInfo && schoolExamList.length > 0 && (
            <SchoolExamScheduleCard
              title={schoolExamInfo.name ?? ''}
              subjects={schoolExamList}
              doneSubjectKeys={account.subjectSchoolExamKeys}
              selectedExam={props.loadingSelectedExam}
              onSubject={props.onSelectedSchoolExamSchedule}
            />
          )}
        </Block>
        <Block>
          {programAcademic && (
            <SegmentedSwitch
              options={[
                { label: strings('today'), value: 1 },
                { label: strings('all'), value: 0 },
              ]}
              selected={props.selectedToday ? 1 : 0}
              onChange={props.onChangeFilter}
            />
          )}
        </Block>
        <Block>
          <ClassList
            schedules={[...props.schedules, ...props.englishSchedules]}
            loading={props.loading}
            isEnrolled={!!programAcademic}
            selectedToday={props.selectedToday}
            isHideRoomName={isOneBatch}
            language={language}
            onContinue={props.onContinue}
          />
        </Block>
      </Scroller>
    </Page>
  );
}

/** The positions of these two blocks. One of them stays visible while the page scrolls. */
const PROGRAM = 3;
const SWITCH = 5;

const styles = StyleSheet.create({
  page: { flex: 1 },
  // Needed by the block that stays visible, since the others scroll behind it.
  block: { backgroundColor: THEME.BACKGROUND },
  column: {
    ...column,
    gap: 8,
    paddingVertical: 4,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
});
