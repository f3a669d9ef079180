import type { Announcement } from '@/foundation/records';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { NewsRows } from './NewsRows';
import { Section } from './Section';

interface Props {
  data: readonly Announcement[];
  onPress: (item: Announcement) => void;
  showMore?: boolean;
  onMore?: () => void;
  hideTitle?: boolean;
}

export const NewsListCard = ({ data, onPress, showMore, onMore, hideTitle }: Props) => (
  <Section title={hideTitle ? undefined : 'news'}>
    <NewsRows
      data={data}
      onPress={onPress}
      picture={({ files }) => (
        <ThumbnailImage source={{ uri: files?.[0]?.downloadUrl }} size="400" width={80} height={80} />
      )}
      onMore={showMore ? onMore : undefined}
    />
  </Section>
);
