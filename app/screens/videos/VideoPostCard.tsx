/*
 * Draws a video as a large card: teacher and date on top, then the picture, then name and length.
 * The record holds only a reference to the teacher, so the card reads that document itself and
 * draws again when it arrives. Pressing the card passes on the video with the teacher as known at
 * that moment, while the button in the top row shares it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toMidDate } from '@/foundation/formatUtils';
import type { SchoolTeacher, SchoolVideo, VideoWithTeacher } from '@/foundation/records';
import { SURFACES } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { cloud } from '@/platform/cloud';
import { IconButton } from '@/ui/Button';
import { useColumn } from '@/ui/column';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { useLoad } from '@/ui/useLoad';
import { PersonPhoto } from '@/views/PersonPhoto';
import { shareVideo } from './shareVideo';
import { VideoPicture } from './VideoPicture';

/**
 * Used for the photo and its substitute alike, so the row does not shift when the photo arrives.
 */
const PHOTO = 40;

/** The teacher of the video. Null until that is read, or if there is none. */
function usePresenter({ key, teacherRef }: SchoolVideo): SchoolTeacher | null {
  // The teacher is kept in this card alone, so two cards with the same teacher each read it.
  const [teacher, setTeacher] = useState<SchoolTeacher | null>(null);
  useLoad(`teacher of video ${key}`, async () => {
    // Without a reference nothing is read, and the teacher stays null.
    if (teacherRef) setTeacher((await cloud.get(teacherRef)).fields);
  });
  return teacher;
}

interface Props {
  data: SchoolVideo;
  onVideo: (video: VideoWithTeacher) => void;
}

/** A video in the feed. */
export function VideoPostCard({ data, onVideo }: Props) {
  const { column } = useColumn();
  const teacher = usePresenter(data);
  // Null cannot be destructured, so the empty object stands in until the teacher is there.
  const { firstName, lastName, downloadUrl } = teacher ?? {};
  // The name needs both of its parts: a teacher with only a first name is shown as unknown, just
  // like one not read yet. The picture fills its parent, so the box around it must set the height,
  // which is half the column: 200 for a column of 400.
  return (
    <PressArea
      aria-label={data.name ?? strings('video')}
      onPress={() => onVideo({ ...data, teacher })}
      style={styles.card}
    >
      <View style={styles.row}>
        {downloadUrl ? (
          <ThumbnailImage source={{ uri: downloadUrl }} size="720" isForceResize width={PHOTO} height={PHOTO} round />
        ) : (
          <PersonPhoto fileUrl={null} size={PHOTO} />
        )}
        <View style={styles.grow}>
          <Text kind="strong">{firstName && lastName ? `${firstName} ${lastName}` : 'Unknown'}</Text>
          <Text kind="note">{toMidDate(data.created_at)}</Text>
        </View>
        <IconButton icon="more-horizontal" label={strings('share')} onPress={() => shareVideo(data)} />
      </View>
      <View style={{ height: column / 2, overflow: 'hidden' }}>
        <VideoPicture {...data} />
      </View>
      <View style={styles.row}>
        <Text kind="strong" style={styles.grow}>
          {data.name}
        </Text>
        <Text kind="note">{data.duration}</Text>
      </View>
    </PressArea>
  );
}

/**
 * The hidden overflow keeps the picture inside the card's outline.
 */
const styles = StyleSheet.create({
  card: { ...SURFACES.card, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  grow: { flex: 1 },
});
