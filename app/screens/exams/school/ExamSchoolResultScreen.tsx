import { useStores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';
import { ExamFinishedView } from '@/views/exam/ExamFinishedView';

/** Stands in place of the exam site once the student has finished there. */
export default function ExamSchoolResultScreen() {
  const { exam } = useStores();
  function leave() {
    exam.resetStore();
    rootNavigation.navigate('CLASSROOM_TAB');
  }
  return <ExamFinishedView onBack={leave} />;
}
