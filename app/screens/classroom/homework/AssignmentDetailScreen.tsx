import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { getServerTime } from '@/services/presence';
import type { ClassworkAssignment, StudentClasswork, WorkFile } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import type { SheetHandle } from '@/ui/BottomSheet';
import { useAppNavigation } from '@/ui/navigation';
import { useOpening } from '@/ui/useOpening';
import { Snackbar, type SnackbarHandle } from '@/ui/Snackbar';
import { useLoad } from '@/ui/useLoad';
import { isExpired } from '@/views/homework/deadline';
import { openWorkFile } from '@/views/homework/openWorkFile';
import { openGiven } from '@/views/homework/WorkContent';
import { AssignmentDetailView } from './AssignmentDetailView';
import { OwnWorkSheet } from './OwnWorkSheet';
import { useOwnWork } from './useOwnWork';

export default observer(function AssignmentDetailScreen() {
  const { student } = useStores();
  const { goBack } = useAppNavigation();
  const { data: work } = useRoute<RouteProp<Routes, 'ASSIGNMENT_DETAIL'>>().params;
  const { load, submit, attach, handedIn, changed, graded: gradedNow, ...own } = useOwnWork(work);
  const { graded = gradedNow, expired, reading } = useAssessment(work, load);
  const { opened, open } = useOpening<WorkFile | 'given'>();
  const sheet = useRef<SheetHandle>(null);
  const snackbar = useRef<SnackbarHandle>(null);

  async function onSubmit() {
    if (!(await submit())) return;
    sheet.current?.close();
    snackbar.current?.show(strings('submit'));
  }

  return (
    <>
      <AssignmentDetailView
        data={work}
        reading={reading}
        graded={graded}
        downloadProgress={opened === 'given'}
        progressSubmitAssignment={student.progressSubmitAssignment}
        onShare={() => open('given', () => openGiven(work))}
        onGoBack={goBack}
      >
        {!student.teacherAccount && !student.parentAccount && (
          <OwnWorkSheet
            {...own}
            // When it is too late, only what was handed in is shown. The student's changes would look as if they
            // counted.
            {...(graded || expired ? handedIn : changed)}
            graded={!!graded}
            expired={expired}
            loading={reading.loading}
            selectFile={opened === 'given' ? null : opened}
            modalRef={sheet}
            onAttach={attach}
            onSubmit={onSubmit}
            onOpenMyFile={(file) => open(file, () => openWorkFile(file))}
          />
        )}
      </AssignmentDetailView>
      <Snackbar ref={snackbar} />
    </>
  );
});

/** Whether the work can still be handed in, and its grade. */
function useAssessment(work: ClassworkAssignment, loadOwn: () => Promise<unknown>) {
  const { student } = useStores();
  const [graded, setGraded] = useState<StudentClasswork>();
  const [expired, setExpired] = useState(false);
  const reading = useLoad(`own work ${work.key}`, async () => {
    const { timestamp } = await getServerTime(student.uid);
    setExpired(isExpired(work, new Date(timestamp)));
    const grade = student.fetchStudentExamGrade(work, (own, found) => setGraded((found !== null && own) || undefined));
    await Promise.all([grade, loadOwn()]);
  });
  return { graded, expired, reading };
}
