import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { quietly } from '@/foundation/log';
import { useStores } from '@/stores';
import { recordsOf } from '@/stores/records/gradeRecords';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { QrDialog } from '@/views/QrDialog';
import { ChildDashboardView } from './ChildDashboardView';

export default observer(function ChildDashboard() {
  const { auth, location, parent, student } = useStores();
  const navigation = useAppNavigation();
  const { isFocused } = useNavigation();
  const [child] = useState(parent.childAccount);
  const [showsCode, setShowsCode] = useState(false);

  // Pages above this one may change the programme. Then the classes are read again.
  const reading = useLoad(`classes of ${recordsOf(parent)}`, parent.fetchStudentSchedules);

  // The browser's forward button may open this page or one above it without a selected child. Then it closes.
  useFocusEffect(useCallback(() => (child ? undefined : navigation.goBack()), [child, navigation]));

  useEffect(() => {
    if (!child) return;
    quietly('invoices', student.fetchInvoice(child.key, null));
    return parent.leaveChild;
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  if (!child) return null;
  return (
    <>
      <ChildDashboardView
        child={child}
        program={parent.programAcademic}
        schedules={parent.schedules}
        reading={reading}
        language={auth.language}
        goBack={navigation.goBack}
        onPhoto={() => setShowsCode(true)}
        onOpen={{
          invoice: () => navigation.navigate('STUDENT_INVOICE', { studentKey: child.key }),
          attendance: () => navigation.navigate('LIST_ATTENDANCE'),
          grade_by_transcript: () => navigation.navigate('GRADE_TRANSCRIPT'),
          grade: () => navigation.navigate('PARENT_CHECK_GRADE'),
          program: () => navigation.navigate('ADMISSION_PROGRAM', { CHANGED_PROGRAM: parent.changedProgram }),
        }}
        onContinue={(schedule) => {
          // A second touch would clear the class that the first one has just opened.
          if (!isFocused()) return;
          quietly('campus', location.fetchScheduleCampus(schedule));
          student.fetchClassManagerParent(schedule, child, navigation);
        }}
      />
      <QrDialog open={showsCode} text={`${student.uid}_${child.key}`} onClose={() => setShowsCode(false)} />
    </>
  );
});
