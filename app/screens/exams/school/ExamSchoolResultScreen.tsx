import { useStores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';
import { ExamFinishedView } from '@/views/exam/ExamFinishedView';

/** Replaces the exam site when the student has finished the exam there. */
export default function ExamSchoolResultScreen() {
  const { exam } = useStores();
  function leave() {
    exam.resetStore();
    rootNavigation.navigate('CLASSROOM_TAB');
  }
  return <ExamFinishedView onBack={leave} />;
}
