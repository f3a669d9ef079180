import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ClassworkAssignment } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { CLASSWORK_TYPE } from '@/foundation/tables/examTables';
import { getServerTime } from '@/services/presence';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { useOpening } from '@/ui/useOpening';
import { isExpired } from '@/views/homework/deadline';
import { openGiven } from '@/views/homework/WorkContent';
import { type Assessment, ExamHomeworkDetailView } from './ExamHomeworkDetailView';
import { askToStart, openStarted } from './start';

export default observer(function ExamHomeworkDetailScreen() {
  const stores = useStores();
  const { exam, student } = stores;
  const { goBack } = useAppNavigation();
  const { data: work } = useRoute<RouteProp<Routes, 'EXAM_HOMEWORK_DETAIL'>>().params;
  const { opened, open } = useOpening<'given'>();
  const { assessment, reading } = useAssessment(work);
  const isHomework = work.classworkData?.examType?.key === CLASSWORK_TYPE.HOMEWORK.key;

  async function start() {
    exam.resetStore();
    const outcome = await exam.startExam(student.uid ?? '', work);
    if (outcome.state === 'done') reading.onRetry();
    else await openStarted(stores, outcome, work);
  }
  return (
    <ExamHomeworkDetailView
      data={work}
      assessment={assessment}
      reading={reading}
      onStart={
        student.teacherAccount || student.parentAccount
          ? undefined
          : () => askToStart(isHomework ? 'doYouReallyWantToGetStartHomework' : 'doYouReallyWantToGetStartExam', start)
      }
      opening={!!opened}
      onOpen={() => open('given', () => openGiven(work))}
      onGoBack={goBack}
    />
  );
});

/** Whether the work can still be started. This is read again when the student comes back from it. */
function useAssessment(work: ClassworkAssignment) {
  const { student } = useStores();
  const isFocused = useIsFocused();
  const [assessment, setAssessment] = useState<Assessment>();
  const reading = useLoad(isFocused ? `work ${work.key}` : 'nothing', async () => {
    if (!isFocused) return;
    setAssessment(undefined);
    const { timestamp } = await getServerTime(student.uid);
    await student.fetchStudentExamGrade(work, (own, grade) =>
      setAssessment({ isDone: !!own || !!grade, isExpired: isExpired(work, new Date(timestamp)) }),
    );
  });
  return { assessment, reading };
}
