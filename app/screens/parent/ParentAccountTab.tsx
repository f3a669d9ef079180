import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ParentAccountView } from './ParentAccountView';

export default observer(function ParentAccountTab() {
  const { parent, student } = useStores();
  const navigation = useAppNavigation();
  return <ParentAccountView account={student.account} onChild={(child) => parent.onSelectedChild(child, navigation)} />;
});
