import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { fileSize, filled, fromNow } from '@/foundation/commonUtils';
import { htmlToString, nFormatter } from '@/foundation/formatUtils';
import type { ClassMaterial, CourseLesson, Maybe } from '@/foundation/records';
import { classMaterialRef, likeLessonRef, sectionLessonRef } from '@/foundation/refs/classRefs';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { AudioPlayer } from '@/ui/AudioPlayer';
import { ExpandableText } from '@/ui/ExpandableText';
import { type FeatherName, Icon } from '@/ui/Icon';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { linkTo } from '@/ui/linkTo';
import { Picture } from '@/ui/Picture';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { PersonPhoto } from '../PersonPhoto';
import { LessonCardPlaceholder } from '../placeholders';
import { useDocument } from '../useDocument';

interface Props {
  lessonData: ClassMaterial;
  /** The person who is reading and may like the lesson. */
  uid: string | null;
  onSelectedLesson: () => unknown;
  onAndroidVideo: (address: string) => unknown;
  onLike: (isLiked: boolean) => unknown;
}

/** The chapter, the author and the numbers, which are not part of the lesson's own record. */
function useSurroundings({ termKey, classKey, key, created_by, lesson }: ClassMaterial, uid: string | null) {
  const material = documentIn(classMaterialRef(termKey, classKey), key);
  return {
    liked: !!useDocument(documentIn(likeLessonRef(termKey, classKey, key), uid)),
    poster: useDocument(documentIn(employeesRef(), created_by)),
    counts: useDocument(material),
    chapter: useDocument(sectionLessonRef(created_by, lesson?.classKey, lesson?.groupKey)),
  };
}

/** A lesson in the list of its class. */
export const LessonCard = memo(
  function LessonCard({ lessonData, uid, onSelectedLesson, onAndroidVideo, onLike }: Props) {
    const { liked, poster, counts, chapter } = useSurroundings(lessonData, uid);
    if (poster === undefined || chapter === undefined) return <LessonCardPlaceholder />;

    const { lesson, note, exclude, created_at } = lessonData;
    const files = filled(lesson?.files);
    const hasExercise = !exclude && lesson?.questions?.length !== 0;
    const totalLiked = counts?.total_liked ?? 0;
    return (
      <View style={styles.card}>
        <PressArea onPress={onSelectedLesson} style={({ hovered }) => [styles.upper, hovered && styles.hovered]}>
          {poster && (
            <View style={styles.row}>
              <PersonPhoto fileUrl={poster.fileUrl} size={42} />
              <View style={styles.grow}>
                <Text kind="strong" numberOfLines={2}>
                  {poster.full_name}
                </Text>
                <Text kind="note">{fromNow(created_at)}</Text>
              </View>
            </View>
          )}
          <View style={styles.texts}>
            {chapter && <Text kind="note">{`${chapter.name ?? ''} · ${chapter.title ?? ''}`}</Text>}
            <Touchable onPress={onSelectedLesson}>
              <Text kind="heading">{lesson?.title}</Text>
            </Touchable>
            <Description text={htmlToString(lesson?.description)} />
          </View>
          {lesson && <MainMedia lesson={lesson} onAndroidVideo={onAndroidVideo} />}
          {lesson && <Sound lesson={lesson} />}
          {note ? (
            <View style={styles.note}>
              <Text kind="label">{`${strings('message')}:`}</Text>
              <Text>{htmlToString(note)}</Text>
            </View>
          ) : null}
          <View style={styles.counts}>
            <Count label="view" count={counts?.total_view} />
            <Count label="comment" count={counts?.total_comment} />
            <Count label="attachment" count={files.length} />
            <Icon name="download" size={14} color={THEME.SUB_TEXT} />
          </View>
        </PressArea>
        <View style={styles.actions}>
          <Action
            icon="thumbs-up"
            label={strings('like')}
            text={totalLiked > 0 ? String(nFormatter(totalLiked)) : undefined}
            isOn={liked}
            onPress={() => void onLike(liked)}
          />
          <Action icon="message-square" label={strings('comment')} onPress={onSelectedLesson} />
          {hasExercise && <Action icon="edit-3" label={strings('exercise')} onPress={onSelectedLesson} />}
        </View>
      </View>
    );
  },
  // The cloud gives the same record until the lesson changes.
  (before, after) => before.lessonData === after.lessonData && before.uid === after.uid,
);

/** Some descriptions are nothing but a link. */
function Description({ text }: { text: string }) {
  if (!text) return null;
  const isLink = /^https?:\/\/\S+$/i.test(text);
  return (
    <ExpandableText numberOfLines={2} {...(isLink && { color: THEME.LINK, ...linkTo(text) })}>
      {text}
    </ExpandableText>
  );
}

const fileOf = ({ files }: CourseLesson, type: string) => filled(files).find((file) => file.type === type);

function MainMedia({ lesson, onAndroidVideo }: { lesson: CourseLesson } & Pick<Props, 'onAndroidVideo'>) {
  const film = fileOf(lesson, 'video')?.downloadUrl;
  const picture = fileOf(lesson, 'image')?.downloadUrl;
  const [first] = filled(lesson.files);
  if (lesson.youtubeId) {
    return (
      <View style={[styles.media, styles.still]}>
        <VideoThumbnailPlayer videoId={lesson.youtubeId} disabled />
      </View>
    );
  }
  if (film) {
    return (
      <View style={styles.media}>
        <InlineVideoPlayer downloadUrl={film} onPress={onAndroidVideo} />
      </View>
    );
  }
  if (picture) return <Picture source={picture} width="100%" style={[styles.media, styles.picture]} />;
  if (!first?.downloadUrl) return null;
  return (
    <View style={styles.file}>
      <Picture source={THEME.FILE_DOCS} size={36} />
      <View style={styles.grow}>
        <Text kind="strong" numberOfLines={1}>
          {first.name}
        </Text>
        <Text kind="note" numberOfLines={1}>
          {fileSize(first.fileSize)}
        </Text>
      </View>
      <Icon name="download" color={THEME.SUB_TEXT} />
    </View>
  );
}

function Sound({ lesson }: { lesson: CourseLesson }) {
  const { key, downloadAudioUrl, audioFileName } = lesson;
  // Several lessons may have a file named "listening.mp3".
  if (downloadAudioUrl)
    return <AudioPlayer url={downloadAudioUrl} filename={`${key}${audioFileName ?? ''}`} noShadow />;
  const file = fileOf(lesson, 'audio');
  return file ? <AudioPlayer url={file.downloadUrl} filename={file.key ?? ''} noShadow /> : null;
}

const Count = ({ label, count }: { label: TextKey; count: Maybe<number> }) => (
  <Text kind="note">{`${strings(label)}: ${nFormatter(count)}`}</Text>
);

interface ActionProps {
  icon: FeatherName;
  label: string;
  /** Shown in place of the label, which is still there for screen readers. */
  text?: string;
  isOn?: boolean;
  onPress: () => unknown;
}

function Action({ icon, label, text, isOn, onPress }: ActionProps) {
  const color = isOn ? THEME.LINK : THEME.SUB_TEXT;
  return (
    <Touchable
      aria-label={text ? `${label} ${text}` : label}
      aria-selected={isOn}
      onPress={onPress}
      style={({ hovered }) => [styles.action, hovered && styles.hovered]}
    >
      <Icon name={icon} size={18} color={color} />
      <Text caption kind="label" numberOfLines={1} color={color}>
        {text ?? label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    ...SURFACES.card,
    overflow: 'hidden',
  },
  upper: { gap: 12, padding: 16, paddingBottom: 12 },
  hovered: { backgroundColor: '#fafbff' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  texts: { gap: 4 },
  media: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden' },
  // A touch on the text opens the lesson.
  still: { pointerEvents: 'none' },
  picture: { aspectRatio: 16 / 9 },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: THEME.BORDER_COLOR,
    borderRadius: THEME.CARD_RADIUS,
  },
  note: { gap: 2, padding: 12, borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.BACKGROUND_PRIMARY },
  counts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 14, rowGap: 2 },
  actions: { flexDirection: 'row', borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 6,
  },
});
