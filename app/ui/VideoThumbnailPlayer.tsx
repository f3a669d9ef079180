import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { HostedVideo, type HostedVideoHandle } from '@/platform/hostedVideo';
import { settings } from '@/settings';
import { Icon } from './Icon';
import { useWhenCovered } from './navigation';
import { Picture } from './Picture';
import { Touchable } from './Touchable';

interface Props {
  /** The id of the film on the video site. */
  videoId: string;
  /** Starts the film at once. */
  play?: boolean;
  /** Only shows the picture, for example within a row that is a button itself. */
  disabled?: boolean;
  hideIcon?: boolean;
  /** Gets the state of the player, such as `playing` or `paused`. */
  onChangeState?: (state: string) => void;
  /** Applies to the picture and to the player. */
  style?: StyleProp<ViewStyle>;
}

/** A film of the video site. It shows a picture until it is pressed. */
export function VideoThumbnailPlayer({ videoId, play = false, disabled, hideIcon, onChangeState, style }: Props) {
  const [isPlaying, setPlaying] = useState(play);
  const player = useRef<HostedVideoHandle>(null);
  useWhenCovered(() => player.current?.pause());
  const box = [styles.box, style];
  if (isPlaying) {
    return (
      <HostedVideo ref={player} videoId={videoId} label={strings('video')} onChangeState={onChangeState} style={box} />
    );
  }
  const picture = (
    <>
      <Picture
        source={`${settings.videoPictures}/vi/${encodeURIComponent(videoId)}/hqdefault.jpg`}
        style={StyleSheet.absoluteFill}
      />
      {!hideIcon && (
        <View style={styles.mark}>
          <Icon name={['MaterialIcons', 'play-arrow']} size={46} color={THEME.WHITE} />
        </View>
      )}
    </>
  );
  if (disabled) return <View style={box}>{picture}</View>;
  return (
    <Touchable aria-label={strings('playVideo')} onPress={() => setPlaying(true)} style={box}>
      {picture}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: 16 / 9, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  mark: {
    width: 61,
    height: 61,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 31,
    backgroundColor: 'rgba(0,0,0,.56)',
  },
});
