import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';

/** Goes back from a tab of a class to the page on which the class was chosen. */
export function useLeaveClass() {
  const { student } = useStores();
  const { navigate } = useAppNavigation();
  return () => navigate(student.loginType === 'PARENT' ? 'CHILD_PROFILE' : 'MAIN_TAB');
}
