import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { checkSound } from '@/services/fileCache';
import { THEME } from '@/foundation/theme';
import { playingTime } from './audio/playingTime';
import { type BarLook, PlayControl, SoundBar, SoundSlider } from './audio/SoundBar';
import { type SoundProps, useSound } from './audio/useSound';
import { Text } from './Text';

export type AudioPlayerProps = SoundProps & BarLook;

/** Plays an attached sound. One from the cloud is only downloaded after a press. */
export const AudioPlayer = (props: AudioPlayerProps) => <Bar key={`${props.filename} ${props.url}`} {...props} />;

function Bar(props: AudioPlayerProps) {
  const { filename } = props;
  const [wanted, setWanted] = useState(false);
  const sound = useSound(props, wanted);
  useEffect(() => {
    checkSound(filename).then(
      (address) => address && setWanted(true),
      () => {},
    );
  }, [filename]);
  return (
    <SoundBar {...props}>
      <View style={styles.row}>
        <PlayControl sound={wanted ? sound : { ...sound, play: () => setWanted(true) }} size={18} />
        <SoundSlider sound={sound} />
        <Text kind="label">{playingTime(sound.duration - sound.currentTime)}</Text>
      </View>
    </SoundBar>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 4,
    paddingRight: THEME.BODY_HORIZONTAL,
  },
});
