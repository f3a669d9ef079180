import { switchRoute } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { ExamFinishedView } from '@/views/exam/ExamFinishedView';

/** Replaces the page of a work that was handed in. Back leads to the page from which it was started. */
export default function ExamHomeworkTestResultScreen() {
  const { canGoBack, goBack, reset } = useAppNavigation();
  return <ExamFinishedView onBack={() => (canGoBack() ? goBack() : reset(switchRoute('WELCOME')))} />;
}
