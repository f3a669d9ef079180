import type { Identified } from '@/foundation/commonUtils';
import type { SchoolNotification } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { LottieLoader } from '@/ui/LottieLoader';
import { Page } from '@/ui/Page';
import { NotificationItem } from './NotificationItem';

interface Props {
  language: Language;
  data: readonly Identified<SchoolNotification>[];
  loading: boolean;
  problem: 'failed' | 'offline' | null;
  onBack: () => void;
  onRetry: () => void;
  onOpen: (notification: SchoolNotification) => void;
}

export const NotificationListView = ({ language, data, loading, problem, onBack, onRetry, onOpen }: Props) => (
  <Page bar={<TitleHeaderBar title={strings('notification')} language={language} goBack={onBack} />} scrolls={false}>
    {loading && !data.length ? (
      <LottieLoader />
    ) : (
      <List
        rows={data}
        keyOf={({ id }) => id}
        problem={problem ?? undefined}
        onRetry={onRetry}
        renderRow={(notification) => (
          <NotificationItem notification={notification} language={language} onPress={() => onOpen(notification)} />
        )}
        empty={
          <EmptyState title={strings('notificationEmpty')} note={strings('notificationMemo')} language={language} />
        }
      />
    )}
  </Page>
);
