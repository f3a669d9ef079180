import { useAppNavigation } from '@/ui/navigation';
import { ScheduleView } from './ScheduleView';

export default function ScheduleScreen() {
  const { goBack } = useAppNavigation();
  return <ScheduleView goBack={goBack} />;
}
