import type { NewsVideo } from '@/foundation/records';
import { VideoNewsRow } from './NewsRow';
import { NewsRows } from './NewsRows';
import { HomeSection } from '@/views/HomeSection';

interface Props {
  /** Nothing until the first answer. */
  data: readonly NewsVideo[] | null;
  onPress: (video: NewsVideo) => void;
  onMore: () => void;
}

export const VideoNewsListCard = ({ data, ...rest }: Props) => (
  <HomeSection title="videosNews" noBackground>
    <NewsRows {...rest} data={data ?? []} Row={VideoNewsRow} />
  </HomeSection>
);
