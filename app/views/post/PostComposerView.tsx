import { type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import type { Maybe, PickedAttachment } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Animation } from '@/ui/Animation';
import { AudioPlayer } from '@/ui/AudioPlayer';
import { BusyLine } from '@/ui/BusyLine';
import { IconButton } from '@/ui/Button';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { type FeatherName, Icon } from '@/ui/Icon';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { type Field, Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { NotSent } from '../NotSent';
import { PickedTile } from '../PickedTile';
import { PostAuthor } from './PostAuthor';
import type { PostDraft } from './usePostDraft';

interface Props extends Omit<PostDraft, 'post'> {
  /** Lecturers can add documents too. */
  isLecturer?: boolean;
  photoUrl: Maybe<string>;
  fullName: Maybe<string>;
  inputRef?: Ref<Field>;
  onPost: () => unknown;
  onImage: (images: readonly PickedAttachment[], index: number) => void;
  onAndroidVideo: (address: string) => void;
  goBack: () => unknown;
}

/** The texts that differ between students and lecturers. */
const WORDS = {
  student: { leave: 'done', title: 'createComment', send: 'postComment', topic: 'writeADiscussionTopic' },
  lecturer: { leave: 'cancel', title: 'discussion', send: 'post', topic: 'whatIsYourTopic' },
} as const satisfies Record<string, Record<string, TextKey>>;

/** The page for a new post, with photos, a video and a voice note. */
export function PostComposerView({ posting, discussion, inputRef, ...rest }: Props) {
  const words = WORDS[rest.isLecturer ? 'lecturer' : 'student'];
  return (
    <Page
      bar={
        <View>
          <ModalHeader
            btnText={strings(words.leave)}
            title={strings(words.title)}
            rightButtonLabel={strings(words.send)}
            rightButtonDisabled={posting}
            rightBackground
            onPress={rest.goBack}
            onRightButton={rest.onPost}
          />
          {posting && <BusyLine />}
        </View>
      }
      footer={<AttachmentBar posting={posting} {...rest} />}
    >
      <PostAuthor fileUrl={rest.photoUrl} name={rest.fullName} />
      <Input
        ref={inputRef}
        kind="plain"
        multiline
        placeholder={strings(words.topic)}
        value={discussion}
        onChange={rest.setDiscussion}
      />
      <NotSent {...rest.result} />
      <Picked posting={posting} {...rest} />
    </Page>
  );
}

function Picked({
  posting,
  selectedFiles,
  selectedPhotos,
  selectedVideo,
  recordedVoice,
  ...rest
}: Omit<Props, 'discussion' | 'inputRef'>) {
  const tileOf = (file: PickedAttachment, kind: TextKey, count?: number) => ({
    label: `${strings(kind)} ${count ?? ''}`.trim(),
    busy: posting,
    onRemove: () => rest.onRemove(file),
  });
  return (
    <>
      <View style={styles.tiles}>
        {selectedFiles.map((file) => (
          <PickedTile key={file.uri} style={[styles.tile, styles.document]} {...tileOf(file, 'document')}>
            <Icon name="file-text" size={24} color={ACCENT} />
            <Text kind="label" numberOfLines={2}>
              {file.filename}
            </Text>
            <Text kind="note" numberOfLines={1}>
              {file.fileType}
            </Text>
          </PickedTile>
        ))}
        {selectedPhotos.map((photo, index) => (
          <PickedTile key={photo.uri} style={styles.tile} {...tileOf(photo, 'photo', index + 1)}>
            <Touchable
              aria-label={`${strings('photo')} ${index + 1}`}
              onPress={() => rest.onImage(selectedPhotos, index)}
            >
              <Picture source={photo.uri} width="100%" style={styles.photo} />
            </Touchable>
          </PickedTile>
        ))}
        {selectedVideo.map((video) => (
          <PickedTile key={video.uri} style={styles.tile} {...tileOf(video, 'video')}>
            <InlineVideoPlayer downloadUrl={video.uri} onPress={rest.onAndroidVideo} />
          </PickedTile>
        ))}
      </View>
      {recordedVoice && (
        <View style={styles.voice}>
          <View style={styles.player}>
            <AudioPlayer noShadow url={recordedVoice.uri} filename={recordedVoice.filename} />
          </View>
          <IconButton
            icon="x"
            label={`${strings('remove')} ${strings('voice')}`}
            busy={posting}
            onPress={() => rest.onRemove(recordedVoice)}
          />
        </View>
      )}
    </>
  );
}

type BarProps = Pick<
  Props,
  | 'posting'
  | 'isRecording'
  | 'recordSecs'
  | 'isLecturer'
  | 'onDocument'
  | 'onCamera'
  | 'onPhoto'
  | 'onVideo'
  | 'onMicrophone'
>;

function AttachmentBar({ posting, isRecording, recordSecs, ...rest }: BarProps) {
  const buttons: readonly (readonly [TextKey, FeatherName, string, () => unknown])[] = [
    ['camera', 'camera', THEME.POST_CAMERA, rest.onCamera],
    ['photo', 'image', THEME.POST_PHOTO, rest.onPhoto],
    ['video', 'film', THEME.POST_VIDEO, rest.onVideo],
    ...(rest.isLecturer ? [['document', 'paperclip', ACCENT, rest.onDocument] as const] : []),
  ];
  return (
    <View style={styles.bar}>
      {buttons.map(([label, icon, color, onPress]) => (
        <IconButton
          key={label}
          icon={icon}
          label={strings(label)}
          color={color}
          size={24}
          disabled={posting}
          onPress={onPress}
        />
      ))}
      <Touchable
        aria-label={strings('voice')}
        aria-pressed={isRecording}
        disabled={posting}
        onPress={rest.onMicrophone}
        style={({ hovered }) => [styles.microphone, hovered && styles.hovered, posting && styles.disabled]}
      >
        {isRecording ? (
          <Animation loop source={LottieAnimations.RECORDING_RED} size={36} />
        ) : (
          <Icon name="mic" size={24} color={THEME.POST_VOICE} />
        )}
      </Touchable>
      {isRecording && <Text kind="note">{`${recordSecs.toFixed(2)} seconds`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  // Always two in a row, even in a narrow window.
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  tile: { width: '48.5%' },
  photo: { aspectRatio: 1.4 },
  document: { gap: 4, padding: 12, paddingRight: 44, backgroundColor: THEME.WHITE },
  voice: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  player: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  microphone: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  hovered: { backgroundColor: THEME.BLACK_ALPHA },
  disabled: { opacity: 0.45 },
});
