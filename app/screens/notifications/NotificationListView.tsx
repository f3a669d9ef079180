/*
 * Lays out the notification page: a title bar with a way back and a list below it. The reading
 * state is spread into List next to the rows, the loader and the empty message. A press on a row
 * hands the whole notification to onOpen, so this view does no loading or navigation itself.
 */
import type { Identified } from '@/foundation/commonUtils';
import type { SchoolNotification } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { LottieLoader } from '@/ui/LottieLoader';
import { Page } from '@/ui/Page';
import type { Reading } from '@/ui/useLoad';
import { NotificationItem } from './NotificationItem';

interface Props {
  language: Language;
  /**
   * Each row needs its `id`, since keyOf uses it to tell the rows apart.
   */
  data: readonly Identified<SchoolNotification>[];
  reading: Reading;
  onBack: () => void;
  onOpen: (notification: SchoolNotification) => void;
}

/**
 * `scrolls` is off because the list takes care of scrolling.
 */
export const NotificationListView = ({ language, data, reading, onBack, onOpen }: Props) => (
  <Page bar={<TitleHeaderBar title={strings('notification')} language={language} goBack={onBack} />} scrolls={false}>
    <List
      {...reading}
      rows={data}
      keyOf={({ id }) => id}
      placeholder={<LottieLoader />}
      renderRow={(notification) => (
        <NotificationItem notification={notification} language={language} onPress={() => onOpen(notification)} />
      )}
      empty={<EmptyState title={strings('notificationEmpty')} note={strings('notificationMemo')} language={language} />}
    />
  </Page>
);
