import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { NotificationListView } from './NotificationListView';

export default observer(function NotificationScreen() {
  const navigation = useAppNavigation();
  const { auth, notification, messaging } = useStores();
  const { data, loading, problem, fetchAppNotification } = notification;
  // Before anything is drawn, or the page would be empty for a moment.
  useLayoutEffect(() => {
    fetchAppNotification();
    return () => notification.unsubscribeAppNotification?.();
  }, [notification, fetchAppNotification]);
  return (
    <NotificationListView
      language={auth.language}
      data={data}
      loading={loading}
      problem={problem}
      onBack={navigation.goBack}
      onRetry={fetchAppNotification}
      onOpen={({ notify_detail }) => messaging.navigationToScreen(notify_detail ?? {}, navigation)}
    />
  );
});
