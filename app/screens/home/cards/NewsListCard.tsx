import type { Announcement } from '@/foundation/records';
import { NewsRow } from './NewsRow';
import { NewsRows } from './NewsRows';
import { HomeSection } from '@/views/HomeSection';

interface Props {
  data: readonly Announcement[];
  onPress: (item: Announcement) => void;
  onMore: () => void;
}

export const NewsListCard = (props: Props) => (
  <HomeSection title="news">
    <NewsRows {...props} Row={NewsRow} />
  </HomeSection>
);
