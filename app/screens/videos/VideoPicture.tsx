import { StyleSheet, View } from 'react-native';
import type { SchoolVideo } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';

/** The preview picture of a video: that of the video site, or its cover. It fills its parent. */
export function VideoPicture({ youtubeId, videoCoverFile }: Pick<SchoolVideo, 'youtubeId' | 'videoCoverFile'>) {
  if (youtubeId) return <VideoThumbnailPlayer videoId={youtubeId} disabled hideIcon style={styles.all} />;
  if (!videoCoverFile?.downloadUrl) return <View style={[styles.all, styles.empty]} />;
  return <ThumbnailImage source={{ uri: videoCoverFile.downloadUrl }} size="720" isForceResize style={styles.all} />;
}

const styles = StyleSheet.create({
  all: { ...StyleSheet.absoluteFill, aspectRatio: 'auto' },
  empty: { backgroundColor: THEME.BACKGROUND_PLACEHOLDER },
});
