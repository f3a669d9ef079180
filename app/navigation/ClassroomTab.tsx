import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { screen } from './screen';

const AccountTypeChooser = screen(() => import('@/screens/accounts/AccountTypeChooser'));

/** Whose classroom it is decides about the page. */
export default observer(function ClassroomTab() {
  const { account } = useStores().student;
  if (!account.full_name) return <AccountTypeChooser />;
  return (
    <Page>
      <Text kind="title">{account.full_name}</Text>
    </Page>
  );
});
