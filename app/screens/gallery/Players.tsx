/*
 * Puts the audio and video players on one page, fed by one stored speech and one stored film. The
 * inline player and the button below it go through the same `open` function, which pushes the
 * video screen with an address. What the thumbnail player reports goes into `state` and is printed
 * right under it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { storedPicture } from '@/foundation/storedPicture';
import { AudioPlayer } from '@/ui/AudioPlayer';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { useAppNavigation } from '@/ui/navigation';
import { SeekAudioPlayer } from '@/ui/SeekAudioPlayer';
import { Text } from '@/ui/Text';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';

/**
 * Resolved once, when the module loads. The speech goes to four players under three filenames, as
 * both seek players use gallery-lesson.mp3.
 */
const speech = storedPicture('samples/listening-library.mp3');
const film = storedPicture('samples/film-balloon-flight.mp4');

export function Players() {
  const { push } = useAppNavigation();
  // Empty until the first thumbnail player calls `onChangeState`; the second one is disabled and
  // has no callback, so it can't overwrite the note.
  const [state, setState] = useState('');
  const open = (uri: string) => push('ANDROID_VIDEOS_SCREEN', { uri });
  return (
    <>
      <AudioPlayer url={speech} filename="gallery-speech.mp3" />
      <Card style={styles.column}>
        <AudioPlayer url={speech} filename="gallery-post.mp3" noShadow backgroundColor={THEME.BACKGROUND_INPUT} />
        <AudioPlayer url={storedPicture('no-such.mp3')} filename="gallery-missing.mp3" noShadow />
      </Card>
      <SeekAudioPlayer url={speech} filename="gallery-lesson.mp3" />
      <SeekAudioPlayer url={speech} filename="gallery-lesson.mp3" noSeekButton />
      <InlineVideoPlayer downloadUrl={film} onPress={open} />
      <Button title="Film on a page of its own" variant="second" onPress={() => open(film)} />
      <VideoThumbnailPlayer videoId="balloon" onChangeState={setState} />
      <Text kind="note">{state}</Text>
      <VideoThumbnailPlayer videoId="balloon" disabled hideIcon style={styles.small} />
    </>
  );
}

/**
 * `column` stacks the two players in their card and stretches them to its full width.
 */
const styles = StyleSheet.create({
  column: { flexDirection: 'column', alignItems: 'stretch' },
  small: { width: 160, borderRadius: 12 },
});
