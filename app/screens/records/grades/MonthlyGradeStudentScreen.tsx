import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { MonthlyGradesView } from './MonthlyGradesView';

/** The student's own grades, with a card for each month. */
export default observer(function MonthlyGradeStudentScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  return (
    <MonthlyGradesView
      person={student.account}
      followed={student}
      read={student.fetchGradeSheet}
      onSheet={(sheet) => student.onSelectedGradeSheet(sheet, navigation)}
    />
  );
});
