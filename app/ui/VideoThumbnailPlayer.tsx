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
  /** Its id on the video site. */
  videoId: string;
  /** Begins with the player. */
  play?: boolean;
  /** Only shows the picture, such as in a row that is a button itself. */
  disabled?: boolean;
  hideIcon?: boolean;
  /** Hears what the player does, such as `playing` or `paused`. */
  onChangeState?: (state: string) => void;
  /** Of the picture and of the player that takes its place. */
  style?: StyleProp<ViewStyle>;
}

/** A film of the video site: its picture until somebody presses it. */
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
