import { quietly } from '@/foundation/log';
import { useStores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';
import { CongratulationsView } from './CongratulationsView';

export default function CongratulationsScreen() {
  const { student, testing } = useStores();
  function leave() {
    // The classroom shows the new state of the registration.
    quietly('placement test', testing.fetchTestingInfo(student.uid));
    rootNavigation.navigate('CLASSROOM_TAB');
  }
  return <CongratulationsView onAccount={leave} />;
}
