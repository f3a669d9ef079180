import { useEffect } from 'react';
import { quietly } from '@/foundation/log';
import { useStores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';
import { CongratulationsView } from './CongratulationsView';

export default function CongratulationsScreen() {
  const { student, testing } = useStores();
  // Here, since Back leads to the classroom too. It shows the new state of the registration, and whom to ask.
  useEffect(() => {
    quietly('placement test', testing.fetchTestingInfo(student.uid));
  }, [student, testing]);
  return <CongratulationsView onAccount={() => rootNavigation.navigate('CLASSROOM_TAB')} />;
}
