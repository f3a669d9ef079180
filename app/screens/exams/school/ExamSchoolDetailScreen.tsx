import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import type { SubjectExamWindow, SubjectScore } from '@/foundation/records';
import { finishedSubjectRef } from '@/foundation/refs/examRefs';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { requestCameraPermission } from '@/services/cameraPermission';
import { getServerTime } from '@/services/presence';
import { useStores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';
import { untilClosed } from '@/ui/untilClosed';
import { NoExam } from '@/views/exam/NoExam';
import { useDocument } from '@/views/useDocument';
import { askToStart, openStarted } from '../start';
import { ExamSchoolDetailView } from './ExamSchoolDetailView';
import { windowAt } from './examWindow';
import { SchoolExamStartButton } from './SchoolExamStartButton';

export default observer(function ExamSchoolDetailScreen() {
  const { examSubjectScore: score, subjectSchedule: schedule } = useStores().exam;
  return schedule && score ? <Subject schedule={schedule} score={score} /> : <NoExam />;
});

const tellExpired = () => alert(strings('expired'), strings('yourExamHasExpired'));

const Subject = observer(function Subject({ schedule, score }: { schedule: SubjectExamWindow; score: SubjectScore }) {
  const stores = useStores();
  const { exam, student } = stores;
  const uid = student.uid ?? '';
  const name = exam.SchoolExamInfo?.name;
  const [window, setWindow] = useState<ReturnType<typeof windowAt>>();
  const finished = useDocument(finishedSubjectRef(uid, schedule.examCategoryKey, schedule.key));
  const lookUp = useCallback(
    async () => windowAt(new Date((await getServerTime(uid)).timestamp), schedule),
    [uid, schedule],
  );

  useEffect(() => void requestCameraPermission().catch(() => {}), []);
  useEffect(
    () =>
      untilClosed(lookUp(), (now) => {
        setWindow(now);
        if (now.isPast) tellExpired();
      }),
    [lookUp],
  );

  const begin = async () => {
    exam.resetStore();
    const outcome = await exam.startSchoolExam(uid, student.currentAdmission, score, schedule);
    await openStarted(stores, outcome, { examKey: schedule.examCategoryKey, urlExam: '' });
  };
  const start = async () => {
    const { isOpen, isPast } = await lookUp();
    if (isPast) return tellExpired();
    if (!isOpen) return alert(strings('examIsNotYetStarted'), strings('pleaseWaitUntilTheExamTimeStarts'));
    await askToStart('doYouReallyWantToGetStartExam', begin);
  };
  return (
    <ExamSchoolDetailView
      name={name}
      schedule={schedule}
      score={score}
      onGoBack={() => rootNavigation.navigate('CLASSROOM_TAB')}
    >
      {!student.teacherAccount && (
        <SchoolExamStartButton
          loading={!window || finished === undefined}
          completed={!!finished}
          expired={!!window?.isPast}
          inRange={!!window?.isOpen}
          name={name}
          onStart={start}
        />
      )}
    </ExamSchoolDetailView>
  );
});
