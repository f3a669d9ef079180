import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';

/** From a tab of a class back to where the class was chosen: a parent's child, or one's own classes. */
export function useLeaveClass() {
  const { student } = useStores();
  const { navigate } = useAppNavigation();
  return () => navigate(student.loginType === 'PARENT' ? 'CHILD_PROFILE' : 'MAIN_TAB');
}
