import type { Announcement } from '@/foundation/records';
import { NewsRow } from './NewsRow';
import { NewsRows } from './NewsRows';
import { Section } from './Section';

interface Props {
  data: readonly Announcement[];
  onPress: (item: Announcement) => void;
  onMore: () => void;
}

export const NewsListCard = (props: Props) => (
  <Section title="news">
    <NewsRows {...props} Row={NewsRow} />
  </Section>
);
