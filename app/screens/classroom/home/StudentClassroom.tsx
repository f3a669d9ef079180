import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Admission, ClassSchedule, SubjectExamWindow } from '@/foundation/records';
import { quietly } from '@/foundation/log';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { loadProgram } from '@/stores/student/classroom';
import { leadToTest } from '@/stores/account/leadToTest';
import { useAppNavigation } from '@/ui/navigation';
import { StudentClassroomView } from './StudentClassroomView';

export default observer(function StudentClassroom() {
  const stores = useStores();
  const { auth, exam, location, student, testing } = stores;
  const navigation = useAppNavigation();
  const { isFocused } = useNavigation();
  const [selectedToday, setSelectedToday] = useState(true);
  const [loadingSelectedExam, setLoadingSelectedExam] = useState<string | null>(null);

  // Between two parts of a placement test the first one is handed in already, and the next waits.
  const begunTest = student.placementTest?.startDate ? testing.testingAccount : null;

  async function changeProgram(admission: Admission) {
    await student.changedProgram(admission);
    loadProgram(stores, admission.program_academic.admissionKey);
  }

  async function openExam(subject: SubjectExamWindow) {
    const grade = student.currentAdmission?.program_academic.grade_exam_key ?? '';
    setLoadingSelectedExam(subject.key);
    // Only the first answer counts: later ones would open this page during the exam.
    const isThere = await new Promise<boolean>((answer) => exam.fetchSchoolExamSubjectScore(subject, grade, answer));
    setLoadingSelectedExam(null);
    if (isThere) navigation.navigate('EXAM_SCHOOL_DETAIL');
    else alert('Error exam Data');
  }

  function openClass(schedule: ClassSchedule) {
    // A second touch would clear the class that the first one has just opened.
    if (!isFocused()) return;
    quietly('campus', location.fetchScheduleCampus(schedule));
    student.fetchClassManager(schedule, navigation);
  }

  return (
    <StudentClassroomView
      account={student.account}
      photoUrl={student.photoUrl}
      programAcademic={student.programAcademic}
      schedules={selectedToday ? student.todaySchedules : student.schedules}
      englishSchedules={student.englishSchedules}
      groupSchedule={student.groupByBatch}
      campus={student.campusData ?? testing.campus}
      loading={student.loadingProfile || student.loadingSchedule}
      language={auth.language}
      testingAccount={begunTest ? null : testing.testingAccount}
      testingCampus={testing.testingCampus}
      retakeTest={begunTest ?? testing.retakeTest}
      schoolExamInfo={exam.SchoolExamInfo}
      schoolExamList={exam.SchoolExamScheduleList}
      selectedToday={selectedToday}
      loadingSelectedExam={loadingSelectedExam}
      onNotification={() => navigation.navigate('NOTIFICATION')}
      onProgram={() => navigation.navigate('ADMISSION_PROGRAM', { CHANGED_PROGRAM: changeProgram })}
      onProfile={() => navigation.navigate('PROFILE')}
      onAttendance={() => navigation.navigate('LIST_ATTENDANCE')}
      onGrade={() => navigation.navigate('MONTHLY_GRADE_STUDENT')}
      onCampus={() => {
        const campus = testing.campus ?? student.campusData;
        if (campus) navigation.navigate('VIEW_CAMPUS', { data: campus });
      }}
      onRetakeTest={() => {
        if (begunTest) return quietly('placement test', leadToTest(stores, navigation, 'student'));
        const { retakeTest } = testing;
        return retakeTest && testing.startRetakeTest(retakeTest, () => navigation.navigate('PLACE_MENT_TEST_INFO'));
      }}
      onSelectedSchoolExamSchedule={(subject) => void openExam(subject)}
      onChangeFilter={(value) => setSelectedToday(value !== 0)}
      onContinue={openClass}
    />
  );
});
