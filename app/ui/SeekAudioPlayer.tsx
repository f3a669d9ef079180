import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { playingTime } from './audio/playingTime';
import { Control, PlayControl, SoundBar, SoundSlider } from './audio/SoundBar';
import { useSound } from './audio/useSound';
import type { AudioPlayerProps } from './AudioPlayer';
import { Notice } from './Notice';
import { Text } from './Text';
import { useIsOffline } from './useIsOffline';

interface Props extends AudioPlayerProps {
  /** Leaves out the buttons that jump by three seconds. */
  noSeekButton?: boolean;
}

/** A player for sounds that people listen to again and again, with buttons to jump. */
export const SeekAudioPlayer = (props: Props) => <LoadedBar key={`${props.filename} ${props.url}`} {...props} />;

/** Leaves out the hours: sounds of books and exercises are shorter than that. */
const minutes = (seconds: number) => playingTime(seconds).slice(-5);

function LoadedBar({ noSeekButton, ...props }: Props) {
  const sound = useSound(props);
  const isOffline = useIsOffline();
  const jumps = !noSeekButton;
  return (
    <SoundBar {...props}>
      {sound.failed && <Notice problem={isOffline ? 'offline' : 'failed'} onRetry={sound.retry} />}
      {sound.duration > 0 && (
        <View style={styles.content}>
          <View style={styles.row}>
            <Text kind="label">{minutes(sound.currentTime)}</Text>
            <SoundSlider sound={sound} />
            <Text kind="label">{`- ${minutes(sound.duration - sound.currentTime)}`}</Text>
          </View>
          <View style={styles.controls}>
            {jumps && (
              <Control icon={THEME.APPLE_SEEK_PREVIOUS} does="secondsBack" size={24} onPress={() => sound.onSeek(-3)} />
            )}
            <PlayControl sound={sound} size={24} />
            {jumps && (
              <Control
                icon={THEME.APPLE_SEEK_FORWARD}
                does="secondsForward"
                size={24}
                onPress={() => sound.onSeek(3)}
              />
            )}
          </View>
        </View>
      )}
    </SoundBar>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 15, paddingHorizontal: THEME.BODY_HORIZONTAL },
  controls: { flexDirection: 'row', justifyContent: 'center', gap: 24 },
});
