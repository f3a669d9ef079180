import { StyleSheet } from 'react-native';
import { fileSize } from '@/foundation/commonUtils';
import type { CourseLesson } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { AudioPlayer } from '@/ui/AudioPlayer';
import { Button } from '@/ui/Button';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { Picture } from '@/ui/Picture';
import { Touchable } from '@/ui/Touchable';
import { FileRow } from './FileRow';
import { filesOf, keptAs, type LessonFile, type ShownFile, soundOf } from './files';
import { Section } from '../Section';

export interface OpensFiles {
  /** A file is being opened, so no other one can be. */
  preview?: boolean;
  previewFile: (file: LessonFile) => unknown;
  onPlayVideoAndroid: (address: string) => void;
}

interface Props extends OpensFiles {
  lesson: CourseLesson;
}

export const LessonFiles = ({ lesson, ...opens }: Props) => (
  <>
    {filesOf(lesson).map((shown, index) => (
      <Section key={index}>
        <FileBlock {...shown} {...opens} />
      </Section>
    ))}
  </>
);

function FileBlock({ file, type, name, note, preview, previewFile, onPlayVideoAndroid }: ShownFile & OpensFiles) {
  const { downloadUrl } = file;
  const open = { busy: preview, onPress: () => previewFile(file) };
  if (type === 'audio') {
    return (
      <>
        <FileRow icon="headphones" name={name} note={note} />
        {downloadUrl && <AudioPlayer noShadow filename={keptAs(file)} url={downloadUrl} />}
      </>
    );
  }
  if (type === 'image') {
    const thumbnail = (
      <Touchable aria-label={name ?? strings('viewFile')} {...open}>
        <Picture source={downloadUrl} width={100} height={70} style={styles.thumbnail} />
      </Touchable>
    );
    return (
      <FileRow icon="image" picture={thumbnail} name={name} note={note}>
        <Button title={strings('viewFile')} variant="second" style={styles.button} {...open} />
      </FileRow>
    );
  }
  return (
    <>
      {type === 'video' && downloadUrl && <InlineVideoPlayer downloadUrl={downloadUrl} onPress={onPlayVideoAndroid} />}
      <FileRow icon={type === 'video' ? 'film' : 'file-text'} name={name} note={note}>
        <Button title={strings('download')} variant="second" style={styles.button} {...open} />
      </FileRow>
    </>
  );
}

/** The recording of a lesson. */
export function LessonSound({ lesson, previewFile }: Pick<Props, 'lesson' | 'previewFile'>) {
  const { audioFileName, downloadAudioUrl, audioFileDetail } = lesson;
  if (!audioFileName && !downloadAudioUrl) return null;
  const sound = soundOf(lesson);
  return (
    <Section>
      <FileRow icon="headphones" name={audioFileName} note={fileSize(audioFileDetail?.fileSize)}>
        {!audioFileDetail?.type && (
          <Button
            title={strings('download')}
            variant="second"
            style={styles.button}
            onPress={() => previewFile(sound)}
          />
        )}
      </FileRow>
      {audioFileDetail?.type && downloadAudioUrl && (
        <AudioPlayer noShadow filename={keptAs(sound)} url={downloadAudioUrl} />
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  thumbnail: { borderRadius: THEME.RADIUS },
  button: { minHeight: 44, paddingHorizontal: 16 },
});
