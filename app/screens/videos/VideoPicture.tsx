import { StyleSheet, View } from 'react-native';
import type { SchoolVideo } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';

/** What a video looks like in a list: the video site's picture, or its cover. It fills the place that it stands in. */
export function VideoPicture({ youtubeId, videoCoverFile }: Pick<SchoolVideo, 'youtubeId' | 'videoCoverFile'>) {
  if (youtubeId) return <VideoThumbnailPlayer videoId={youtubeId} disabled hideIcon style={styles.all} />;
  if (!videoCoverFile?.downloadUrl) return <View style={[styles.all, styles.empty]} />;
  return <ThumbnailImage source={{ uri: videoCoverFile.downloadUrl }} size="720" isForceResize style={styles.all} />;
}

const styles = StyleSheet.create({
  all: { ...StyleSheet.absoluteFill, aspectRatio: 'auto' },
  empty: { backgroundColor: THEME.BACKGROUND_PLACEHOLDER },
});
