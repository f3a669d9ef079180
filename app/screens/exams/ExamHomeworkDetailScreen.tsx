import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { isUnsent } from '@/foundation/outbox';
import type { ClassworkAssignment } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { CLASSWORK_TYPE } from '@/foundation/tables/examTables';
import { getServerTime } from '@/services/presence';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { useOpening } from '@/ui/useOpening';
import { useTypesetter } from '@/ui/useTypesetter';
import { isExpired } from '@/views/homework/deadline';
import { openGiven } from '@/views/homework/WorkContent';
import { type Assessment, ExamHomeworkDetailView } from './ExamHomeworkDetailView';
import { askToStart, openStarted } from './start';

/** Also for a work that is running: the same button leads back to it. */
const CAN_START: Assessment = { isDone: false, isExpired: false };

export default observer(function ExamHomeworkDetailScreen() {
  const stores = useStores();
  const { exam, outbox, student } = stores;
  const { goBack } = useAppNavigation();
  const { data: work } = useRoute<RouteProp<Routes, 'EXAM_HOMEWORK_DETAIL'>>().params;
  const { opened, open } = useOpening<'given'>();
  const marker = student.account.classwork;
  const running = marker?.classworkKey === work.key ? marker : null;
  const { assessment, reading } = useAssessment(work, !!running);
  useTypesetter(work.classworkData?.exams);
  const isHomework = work.classworkData?.examType?.key === CLASSWORK_TYPE.HOMEWORK.key;

  async function begin() {
    exam.resetStore();
    const outcome = await exam.startExam(student.uid ?? '', work);
    if (outcome.state === 'done') reading.onRetry();
    else await openStarted(stores, outcome, work);
  }
  function start() {
    if (!running) {
      return askToStart(isHomework ? 'doYouReallyWantToGetStartHomework' : 'doYouReallyWantToGetStartExam', begin);
    }
    exam.resetStore();
    return openStarted(stores, { state: 'running', exam: running }, work);
  }
  return (
    <ExamHomeworkDetailView
      data={work}
      assessment={running ? CAN_START : assessment}
      reading={reading}
      isHandedInLater={outbox.at('examHandIn', work.key).some(isUnsent)}
      onStart={student.teacherAccount || student.parentAccount ? undefined : start}
      opening={!!opened}
      onOpen={() => open('given', () => openGiven(work))}
      onGoBack={goBack}
    />
  );
});

/** Whether the work can be started. This is read again when the student comes back to it, and when it has ended. */
function useAssessment(work: ClassworkAssignment, isRunning: boolean) {
  const { student } = useStores();
  const isNeeded = useIsFocused() && !isRunning;
  const [assessment, setAssessment] = useState<Assessment>();
  const reading = useLoad(isNeeded ? `work ${work.key}` : 'nothing', async () => {
    if (!isNeeded) return;
    setAssessment(undefined);
    const { timestamp } = await getServerTime(student.uid);
    await student.fetchStudentExamGrade(work, (own, grade) =>
      setAssessment({ isDone: !!own || !!grade, isExpired: isExpired(work, new Date(timestamp)) }),
    );
  });
  return { assessment, reading };
}
