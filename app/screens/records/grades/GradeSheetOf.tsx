import { observer } from 'mobx-react-lite';
import type { GradeSheet } from '@/foundation/records';
import { isOrva } from '@/foundation/schoolFlavours';
import { useStores } from '@/stores';
import type { FollowedStudent } from '@/stores/records/followedStudent';
import { useAppNavigation } from '@/ui/navigation';
import { useIsOffline } from '@/ui/useIsOffline';
import { useLoad } from '@/ui/useLoad';
import { GradeSheetDetailView } from './GradeSheetDetailView';
import type { SubjectRecord } from './SubjectTable';
import { type ReadResult, useSubjectResults } from './useSubjectResults';

interface Followed extends Pick<FollowedStudent, 'schedules' | 'selectedGradeSheet' | 'subjectStudentGrades'> {
  /** The classes are still being read. */
  readonly loadingSchedule?: boolean;
  readonly getMonthlyGradeSubject: ReadResult;
  readonly fetchAllSubjectStudentGrade: (sheet: GradeSheet) => Promise<unknown>;
}

interface Props {
  followed: Followed;
  /** Only for a child, whose classes have to be read first. */
  readClasses?: () => Promise<unknown>;
}

/** The grades of the selected month, of a student or of a parent's child. */
export const GradeSheetOf = observer(function GradeSheetOf({ followed, readClasses }: Props) {
  const { auth } = useStores();
  const navigation = useAppNavigation();
  const { selectedGradeSheet: selection, subjectStudentGrades, schedules } = followed;
  const sheet = selection?.gradeSheet;

  const subjects = useLoad(`subjects of ${sheet?.key}`, async () => {
    if (!sheet) return;
    await Promise.all([readClasses?.(), isOrva && followed.fetchAllSubjectStudentGrade(sheet)]);
  });
  const own: readonly SubjectRecord[] = subjectStudentGrades.length ? subjectStudentGrades : schedules;
  const records = subjects.loading ? [] : own;
  const isOffline = useIsOffline();
  const isAwaited = !records.length && !!followed.loadingSchedule;
  const { reading, resultOf } = useSubjectResults(records, sheet, followed.getMonthlyGradeSubject);

  return (
    <GradeSheetDetailView
      selection={selection}
      records={records}
      resultOf={resultOf}
      loading={(subjects.loading && !subjects.problem) || (isAwaited && !isOffline)}
      reading={subjects.problem ? subjects : isAwaited ? { problem: 'offline' } : reading}
      language={auth.language}
      onSelect={(record) => {
        const grade = isOrva ? record : resultOf(record);
        return grade ? () => navigation.navigate('VIEW_GRADE_COMMENT', { grade }) : undefined;
      }}
      goBack={navigation.goBack}
    />
  );
});
