import { switchRoute } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { ExamFinishedView } from '@/views/exam/ExamFinishedView';

/** Stands in place of the work that was handed in, and leads back to where that was started. */
export default function ExamHomeworkTestResultScreen() {
  const { canGoBack, goBack, reset } = useAppNavigation();
  return <ExamFinishedView onBack={() => (canGoBack() ? goBack() : reset(switchRoute('WELCOME')))} />;
}
