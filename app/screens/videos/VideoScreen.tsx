import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { timestampToDate } from '@/foundation/commonUtils';
import { toCalendar } from '@/foundation/formatUtils';
import type { SchoolTeacher, VideoWithTeacher } from '@/foundation/records';
import { videoRef } from '@/foundation/refs/cloudRefs';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { column, useColumn } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { RichText } from '@/ui/RichText';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { useDocument } from '@/views/useDocument';
import { shareVideo } from './shareVideo';
import { teacherName, TeacherPhoto } from './TeacherPhoto';
import { VideoHeaderBar } from './VideoHeaderBar';
import { VideoPicture } from './VideoPicture';

/** A video of the school, which starts at once. */
export default function VideoScreen() {
  const { goBack } = useAppNavigation();
  const { data } = useRoute<RouteProp<Routes, 'VIDEO'>>().params ?? {};
  if (!data) {
    return (
      <Page bar={<VideoHeaderBar title={strings('video')} goBack={goBack} />}>
        <EmptyState />
      </Page>
    );
  }
  const { name, created_at, duration, description } = data;
  return (
    <Page
      bar={
        <>
          <TeacherBar teacher={data.teacher} onMore={() => shareVideo(data)} goBack={goBack} />
          <Player data={data} />
        </>
      }
    >
      <Counts data={data} />
      <View style={styles.row}>
        <Text kind="note" style={styles.grow}>
          {toCalendar(timestampToDate(created_at))}
        </Text>
        <Text kind="note">{duration}</Text>
      </View>
      <Text kind="heading" numberOfLines={2}>
        {name}
      </Text>
      <RichText html={description} gap={0} />
    </Page>
  );
}

interface BarProps {
  teacher?: SchoolTeacher | null;
  onMore: () => unknown;
  goBack: () => unknown;
}

const TeacherBar = ({ teacher, onMore, goBack }: BarProps) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={[styles.row, column]}>
      <IconButton icon="chevron-left" label={strings('back')} onPress={goBack} />
      <TeacherPhoto teacher={teacher} size={36} />
      <Text kind="strong" numberOfLines={1} style={styles.grow}>
        {teacher && teacherName(teacher)}
      </Text>
      <IconButton icon="more-vertical" label={strings('share')} onPress={onMore} />
    </View>
  </SafeAreaContainer>
);

function Player({ data }: { data: VideoWithTeacher }) {
  const { push } = useAppNavigation();
  const width = useColumn().column;
  const { youtubeId, videoFile } = data;
  return (
    <View style={styles.band}>
      <View style={[column, styles.film, { height: Math.max(200, (width * 9) / 16) }]}>
        {youtubeId ? (
          <VideoThumbnailPlayer videoId={youtubeId} play style={styles.all} />
        ) : videoFile?.downloadUrl ? (
          <InlineVideoPlayer
            downloadUrl={videoFile.downloadUrl}
            onPress={(uri) => push('ANDROID_VIDEOS_SCREEN', { uri })}
          />
        ) : (
          <VideoPicture {...data} />
        )}
      </View>
    </View>
  );
}

/** The school's current numbers, or until they are read those from the list. */
function Counts({ data }: { data: VideoWithTeacher }) {
  const { total_views, total_do_exercises } = useDocument(documentIn(videoRef(), data.key)) ?? data;
  return (
    <Text>
      <Text kind="strong" color={ACCENT}>
        {total_views || 0}
      </Text>
      {' views | '}
      <Text kind="strong" color={ACCENT}>
        {total_do_exercises || 0}
      </Text>
      {' tries'}
    </Text>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
  band: { backgroundColor: '#000' },
  film: { justifyContent: 'center', overflow: 'hidden' },
  all: { height: '100%', aspectRatio: 'auto' },
});
