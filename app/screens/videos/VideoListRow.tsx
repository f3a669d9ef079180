/*
 * Draws a video as a card, with its picture and length on the left and its name, date and teacher
 * on the right. A teacher that came with the video is used at once, otherwise the row has it read
 * by key. Pressing the row passes the video on together with the teacher, so the next page can
 * start with what is known here.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { timestampToDate } from '@/foundation/commonUtils';
import { toMidDate } from '@/foundation/formatUtils';
import type { VideoWithTeacher } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Card } from '@/ui/Card';
import { useColumn } from '@/ui/column';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { teacherName, TeacherPhoto } from './TeacherPhoto';
import { useTeacher } from './useTeacher';
import { VideoPicture } from './VideoPicture';

interface Props {
  /** If the teacher is missing, the row reads it. */
  item: VideoWithTeacher;
  /** Gets the video with its teacher, if that is known already. */
  onVideo: (video: VideoWithTeacher) => void;
}

/** A video in a list. */
export function VideoListRow({ item, onVideo }: Props) {
  // The picture takes two fifths of the column, so a column of 400 gives 160.
  const { column } = useColumn();
  // A ninth of the window is the least height of the picture, but never under 96: a window of 800
  // would give 89 and so gets 96, while 1080 gives 120.
  const { height } = useWindowDimensions();
  // Hooks must run on every render, so a known teacher is handled by passing null instead of
  // skipping the call.
  const read = useTeacher(item.teacher ? null : item.teacherKey);
  // The teacher in the record comes before the one that was read.
  const teacher = item.teacher ?? read;
  // Undefined means that no teacher is known so far, and the video is then passed on unchanged.
  // Null is a value of its own and is passed on as the teacher.
  return (
    <Card onPress={() => onVideo(teacher === undefined ? item : { ...item, teacher })} style={styles.card}>
      <View style={[styles.picture, { width: (column * 2) / 5, minHeight: Math.max(96, height / 9) }]}>
        <VideoPicture {...item} />
        {item.duration ? (
          <View style={styles.duration}>
            <Icon name="clock" size={12} color={THEME.WHITE} />
            <Text kind="label" color={THEME.WHITE} style={styles.small}>
              {item.duration}
            </Text>
          </View>
        ) : null}
      </View>
      <VideoRowDetails item={{ ...item, teacher }} />
    </Card>
  );
}

/**
 * The photo is drawn even without a teacher, as a faded avatar, so the row keeps its shape when
 * the name appears later.
 */
const VideoRowDetails = ({ item: { name, created_at, teacher } }: { item: VideoWithTeacher }) => (
  <View style={styles.details}>
    <Text kind="strong" numberOfLines={2}>
      {name}
    </Text>
    <Text kind="note">{toMidDate(timestampToDate(created_at))}</Text>
    <View style={styles.teacher}>
      <TeacherPhoto teacher={teacher} size={28} />
      {teacher && (
        <Text kind="note" numberOfLines={1} style={styles.name}>
          {teacherName(teacher)}
        </Text>
      )}
    </View>
  </View>
);

/**
 * The card stretches its children, so the picture grows with the texts beside it, and the hidden
 * overflow cuts it at the card's corners.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'stretch', padding: 0, overflow: 'hidden' },
  picture: { overflow: 'hidden' },
  duration: {
    position: 'absolute',
    bottom: 6,
    left: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    borderRadius: 6,
    backgroundColor: 'rgba(0,0,0,.72)',
  },
  small: { fontSize: THEME.SMALL },
  details: { flex: 1, justifyContent: 'space-between', gap: 4, paddingVertical: 10, paddingRight: 12 },
  teacher: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
});
