import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ClassworkGrades } from './ClassworkGrades';

/** The student's own graded homework. */
export default observer(function GradeStudentScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  return <ClassworkGrades followed={student} onGradeSheet={() => navigation.navigate('MONTHLY_GRADE_STUDENT')} />;
});
