/*
 * Connects the notification list to the stores: useLoad starts the fetch, the rows come from
 * `notification.data`, and a press goes to the messaging store with the navigation object. A
 * notification without details passes an empty object.
 */
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { NotificationListView } from './NotificationListView';

export default observer(function NotificationScreen() {
  const navigation = useAppNavigation();
  const { auth, notification, messaging } = useStores();
  const reading = useLoad('notifications', notification.fetchAppNotification);
  return (
    <NotificationListView
      language={auth.language}
      reading={reading}
      data={notification.data}
      onBack={navigation.goBack}
      onOpen={({ notify_detail }) => messaging.navigationToScreen(notify_detail ?? {}, navigation)}
    />
  );
});
