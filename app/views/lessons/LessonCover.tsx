import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { CourseLesson } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';

/** A lesson's film or picture, or else an icon for its document. */
export function LessonCover({ lesson }: { lesson: CourseLesson }) {
  const { height } = useWindowDimensions();
  const { youtube, youtubeId, fileName, fileDetail, downloadUrl } = lesson;
  if (youtube === true) {
    return youtubeId ? <VideoThumbnailPlayer play videoId={youtubeId} style={styles.film} /> : null;
  }
  if (!fileName) return null;
  if (fileDetail?.type === 'image') {
    return <Picture source={downloadUrl} width="100%" height={height / 4} style={styles.picture} />;
  }
  return (
    <View style={[styles.picture, styles.document, { minHeight: height / 4 }]}>
      <Picture source={THEME.FILE_DOCS} size={100} />
      <Text kind="note">{strings('downloadBelow')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  film: { width: '100%', aspectRatio: 16 / 9, borderRadius: 16, overflow: 'hidden' },
  picture: { borderRadius: 16 },
  document: { alignItems: 'center', justifyContent: 'center', gap: 6, backgroundColor: THEME.BACKGROUND_PLACEHOLDER },
});
