import { StyleSheet, View } from 'react-native';
import type { NewsVideo } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { NewsRows } from './NewsRows';
import { Section } from './Section';

interface Props {
  /** Nothing until the first answer. */
  data: readonly NewsVideo[] | null;
  onPress: (video: NewsVideo) => void;
  showMore?: boolean;
  onMore?: () => void;
}

export const VideoNewsListCard = ({ data, onPress, showMore, onMore }: Props) => (
  <Section title="videosNews" noBackground>
    <NewsRows
      data={data ?? []}
      onPress={onPress}
      picture={({ youtubeId }) => (
        <>
          {youtubeId && <VideoThumbnailPlayer videoId={youtubeId} disabled hideIcon style={styles.still} />}
          <View style={styles.play}>
            <View style={styles.triangle} />
          </View>
        </>
      )}
      onMore={showMore ? onMore : undefined}
    />
  </Section>
);

const styles = StyleSheet.create({
  still: { position: 'absolute', width: 80, height: 80, aspectRatio: undefined },
  play: {
    zIndex: 1,
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: 'rgba(0,0,0,.5)',
  },
  triangle: {
    marginLeft: 2,
    borderTopWidth: 5,
    borderBottomWidth: 5,
    borderLeftWidth: 9,
    borderColor: 'transparent',
    borderLeftColor: THEME.WHITE,
  },
});
